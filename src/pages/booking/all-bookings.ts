export const allBookings = '/service-booking-history';
