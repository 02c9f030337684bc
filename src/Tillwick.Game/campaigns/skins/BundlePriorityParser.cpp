/*
 * Builds the bundle priority settings from a table, one entry per row. The columns are read by
 * position: a text, a priority and a flag. None of them has a default, since each passes toError
 * as its fallback.
 */
#include "Tillwick.Game/campaigns/skins/BundlePriorityParser.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

BundlePrioritySettings BundlePriorityParser::ParseSettings() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<BundlePrioritySettings>(SETTINGS_FILE, [](const TSVTable& rows) {
        return BundlePrioritySettings(ReadRows(rows, [](const TSVRow& row) {
            return BundlePriorityRow{asString(row, 0, toError<std::string>()),
                                     asEnum(row, 1, toError<BundlesManifestPriority>()),
                                     asBool(row, 2, toError<bool>())};
        }));
    });
}

} // namespace Quorvel::Tillwick
