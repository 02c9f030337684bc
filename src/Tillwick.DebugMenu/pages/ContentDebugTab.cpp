/*
 * Writes one line for each key of the asset registry: the key, a colon and the names of its
 * entries, separated by commas.
 */
#include "Kiln/base/Text.h"
#include "Kiln/objects/Class.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.DebugMenu/pages/CampaignsDebugTab.h"

namespace Quorvel::Tillwick {

namespace {

// Lists the bundles of content, and the templates in each.
class ContentDebugTab : public CampaignsDebugTab {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ContentDebugTab>(info).Base<CampaignsDebugTab>();
    }

protected:
    std::string Report() const override {
        const auto& bundles = Service<ManifestAssetsRegistry>();
        std::string report;
        // The lines keep the order of Keys(), and a key without entries still gets its line.
        for (const auto& key : bundles.Keys())
            report += key + ": " + Kiln::Join(bundles.EntryNamesOf(key), ", ") + "\n";
        return report;
    }
};

const Kiln::Listed<ContentDebugTab> listed;

} // namespace

} // namespace Quorvel::Tillwick
