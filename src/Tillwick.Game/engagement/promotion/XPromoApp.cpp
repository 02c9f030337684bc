/*
 * Reads the table "xpromo" into a list of apps, with columns 0 to 4 in the order of the struct's
 * fields.
 */
#include "Tillwick.Game/engagement/promotion/XPromoApp.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

std::vector<XPromoApp> XPromoApp::Parse() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<std::vector<XPromoApp>>("xpromo", [](const TSVTable& rows) {
        return ReadRows(rows, [](const TSVRow& row) {
            const auto cell = [&](int column) { return asString(row, column, toError<std::string>()); };
            // The link may be missing: it becomes empty, and openAttributedAppStore logs that.
            const auto link = asString(row, 4, [](const std::string&) { return std::string(); });
            return XPromoApp{cell(0), cell(1), cell(2), cell(3), link};
        });
    });
}

} // namespace Quorvel::Tillwick
