import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { isCodeNotLoaded } from '../utility/asking/failures.ts';
import { Busy } from '../utility/busy.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { hasNewVersion, offerRestart, restartQuestions } from './new-version.ts';
import { UnfinishedWork } from './unfinished-work.ts';

/**
 * Tells the customer if the code of a page or modal fails to load. If only a restart can help, they are asked for it: a
 * new version of the site no longer contains the old code, and Firefox never loads code again that it has failed to
 * load once.
 */
export function explainMissingCode(): void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  const work = inject(UnfinishedWork);
  const explaining = new Busy();
  let isRestartOffered = false;
  addEventListener('unhandledrejection', ({ reason }) => {
    if (isCodeNotLoaded(reason)) void explaining.run(() => explain(reason as TypeError));
  });
  addEventListener('codefails', (event) => void offerIfNeeded((event as CustomEvent<unknown>).detail));

  /** The customer hasn't tapped anything, so they are asked only once, and only if the code can't load by itself. */
  async function offerIfNeeded(failure: unknown): Promise<void> {
    if (isRestartOffered || !isCodeNotLoaded(failure) || !(await isFailureRemembered((failure as Error).message)))
      return;
    if (isRestartOffered) return; // another part has failed, too
    isRestartOffered = true;
    await work.waitUntilFinished();
    offerRestart(common, restartQuestions.missingPart);
  }

  async function explain({ message }: TypeError): Promise<void> {
    const isNewVersionAvailable = await hasNewVersion();
    if (isNewVersionAvailable) offerRestart(common, restartQuestions.newVersion);
    else if (isNewVersionAvailable === undefined) common.showInformativeToast(values.NoInternetMsg);
    else if (await isFailureRemembered(message)) offerRestart(common, restartQuestions.missingPart);
    else common.showFailure(undefined);
  }
}

/** True if the server has the code, but the browser still refuses to load it. The message contains the code's URL. */
async function isFailureRemembered(message: string): Promise<boolean> {
  const [url] = /https?:\S+\.js/.exec(message) ?? [];
  const isOnServer = !!url && (await fetch(url).catch(() => undefined))?.ok;
  return (
    !!isOnServer &&
    import(url).then(
      () => false,
      () => true,
    )
  );
}
