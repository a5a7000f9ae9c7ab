// Stands in for the maps script: the application uses no more of it than this.
const ask = async (what, request) =>
  (await fetch('/local/maps/' + what, { method: 'POST', body: JSON.stringify(request) })).json();
window.google = { maps: {
  places: { AutocompleteService: class { getPlacePredictions = (request) => ask('predictions', request); } },
  Geocoder: class {
    async geocode(request) {
      const { latitude, longitude } = await ask('position', request);
      return { results: [{ geometry: { location: { lat: () => latitude, lng: () => longitude } } }] };
    }
  },
  DistanceMatrixService: class { getDistanceMatrix = (request) => ask('distances', request); },
} };
