/*
 * Reads the "offers" table into a dictionary of shared, immutable rows, keyed by bundle id.
 */
#include "Tillwick.Game/offers/bundles/OfferData.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

// Columns are read by position, in the order of the struct's fields: id, duration, then the three
// text keys. Moving a column or a field means changing both.
static std::shared_ptr<const OfferData> ReadOffer(const TSVRow& row) {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    return std::make_shared<const OfferData>(
        OfferData{asString(row, 0, text), asFloat(row, 1, toError<float>()), asString(row, 2, text),
                  asString(row, 3, text), asString(row, 4, text)});
}

OfferData::Table OfferData::ParseOffers() {
    return TSVParser::parser().ParseResource<Table>("offers", [](const TSVTable& rows) {
        Table offers;
        for (const auto& offer : TSVExtracting::ReadRows(rows, ReadOffer)) {
            // A repeated id is an error, so that one row can't quietly take the place of another.
            if (offers.Find(offer->BundleId))
                throw Kiln::FormatError("There are two offers of the bundle " + offer->BundleId);
            offers.Set(offer->BundleId, offer);
        }
        return offers;
    });
}

} // namespace Quorvel::Tillwick
