export const bookingHistoryPath = '/service-booking-history';
