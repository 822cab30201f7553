const towns = ['Ashford, KY, USA', 'Brookfield, WI, USA', 'Fairview, OR, USA', 'Oakdale, MN, USA'];

const prediction = (street, town) => ({
  description: `${street}, ${town}`,
  structured_formatting: { main_text: street, secondary_text: town },
});

/** The address look-up: whatever is typed is a street in each of these towns. A whole address finds itself. */
export default function placesRoutes({ app }) {
  app.get('/maps/api/place/autocomplete/json', (req, res) => {
    const input = String(req.query.input ?? '').trim();
    const town = towns.find(name => input.endsWith(`, ${name}`));
    const found = town
      ? [prediction(input.slice(0, -town.length - 2), town)]
      : towns.map(name => prediction(input, name));
    res.json(
      input ? { status: 'OK', predictions: found } : { status: 'INVALID_REQUEST', predictions: [] },
    );
  });
}
