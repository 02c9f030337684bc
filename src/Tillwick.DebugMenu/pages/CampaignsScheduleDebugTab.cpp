/*
 * Builds a text from the published campaign configs: first the periods of the campaigns of each
 * registered type, then the rejected campaigns with their reasons.
 */
#include "Kiln/objects/Class.h"
#include "Tillwick.DebugMenu/pages/CampaignsDebugTab.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <set>

namespace Quorvel::Tillwick {

namespace {

// Shows when the published campaigns take place, and which ones couldn't be read.
class CampaignsScheduleDebugTab : public CampaignsDebugTab {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<CampaignsScheduleDebugTab>(info).Base<CampaignsDebugTab>();
    }

protected:
    std::string Report() const override {
        const auto& configs = Service<IConfigProvider>();
        const auto text = [](Kiln::DateTime time) { return time.ToString("yyyy-MM-dd HH:mm"); };
        // The set sorts the lines as text. Each line begins with its start as year, month, day and
        // time with leading zeros, so this is also the order of time: month 09 comes before month
        // 10. Equal lines appear only once.
        std::set<std::string> lines;
        for (const auto* type : _instantiator->Container.All<CampaignTypeRegistration>())
            for (const auto& campaign : configs.GetCampaigns(type->FrameworkId).Value())
                lines.insert(text(campaign->StartTimeUtc) + " to " + text(campaign->EndTimeUtc) + "  " +
                             campaign->CampaignId + "\n");
        std::string report;
        for (const auto& line : lines)
            report += line;
        for (const auto& rejection : configs.Rejections().Value())
            report += rejection.CampaignId + ": " + rejection.Reason + "\n";
        return report;
    }
};

const Kiln::Listed<CampaignsScheduleDebugTab> listed;

} // namespace

} // namespace Quorvel::Tillwick
