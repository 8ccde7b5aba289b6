// `npm start` finds a free port for the demo data service
const target = `http://127.0.0.1:${process.env.SERVICE_PORT ?? 3100}`;

export default { '/service': { target }, '/assets': { target } };
