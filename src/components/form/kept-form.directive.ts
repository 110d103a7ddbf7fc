import { Directive, inject, input, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { FieldState, FieldTree } from '@angular/forms/signals';
import type { TypedForm } from '../../utility/store/stored.ts';
import { TypedForms } from '../../utility/store/typed-forms.ts';

const isPassword = (field: FieldState<unknown>) =>
  field.formFieldBindings().some(({ element }) => element.matches('app-password-field'));

/** Lists the fields whose value is a text, a number or a boolean, with their paths. Only such values are stored. */
function* listSimpleFields(form: FieldTree<unknown>, path = ''): Generator<[path: string, state: FieldState<unknown>]> {
  const value = form().value();
  if (typeof value !== 'object') yield [path, form()];
  else {
    const innerFields = form as unknown as Record<string, FieldTree<unknown>>;
    for (const name of Object.keys(value ?? {})) yield* listSimpleFields(innerFields[name], `${path}.${name}`);
  }
}

/**
 * Keeps what the customer has typed if the server ends the login, or if the application has to be loaded again: the
 * values are stored on the device, and filled in when the form opens again. `keptAs` is the storage key, such as "review
 * 40063": each form needs its own. Passwords are left out. Don't use this for codes or account numbers.
 */
@Directive({ selector: 'form[appForm][keptAs]' })
export class KeptFormDirective implements OnInit {
  readonly appForm = input.required<FieldTree<unknown>>();
  readonly keptAs = input.required<string>();

  private readonly forms = inject(TypedForms);

  constructor() {
    this.forms.pagesClose
      .pipe(takeUntilDestroyed())
      .subscribe((event) => this.forms.keep(this.keptAs(), this.collectChangedValues(), event));
  }

  private collectChangedValues(): TypedForm {
    const changedFields = [...listSimpleFields(this.appForm())].filter(
      ([, state]) => state.dirty() && !isPassword(state),
    );
    return Object.fromEntries(changedFields.map(([path, state]) => [path, state.value() as string]));
  }

  ngOnInit(): void {
    const typedValues = this.forms.take(this.keptAs());
    for (const [path, state] of listSimpleFields(this.appForm())) {
      if (!(path in typedValues)) continue;
      state.value.set(typedValues[path]);
      state.markAsDirty();
    }
  }
}
