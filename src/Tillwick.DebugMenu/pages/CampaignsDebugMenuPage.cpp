/*
 * Writes two reports from the farm's services, one on the campaigns' states and one on what holds
 * offers back. Lifecycles and Gates are static and take the container, so they work without a
 * page. The page's own streams call them again each second with its container. They only read and
 * build text, and an entry's optional parts are left out when there is nothing to tell.
 */
#include "Tillwick.DebugMenu/pages/CampaignsDebugMenuPage.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/reload/ReloadSafeState.h"
#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/coupons/CouponLifecycle.h"
#include "Tillwick.Game/offers/coupons/CouponOfferMachineDriver.h"
#include "Tillwick.Game/offers/gems/GemOfferMachineDriver.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CampaignsDebugMenuPage> listed;

void CampaignsDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CampaignsDebugMenuPage>(info)
        .Member("Lifecycles", &CampaignsDebugMenuPage::LifecyclesNow)
        .Member("Gates", &CampaignsDebugMenuPage::GatesNow);
}

std::string CampaignsDebugMenuPage::Lifecycles(Kiln::Container& services) {
    std::string report;
    for (const auto& each : services.Get<ICampaignLifecycles>().Snapshots()) {
        report += each.CampaignId + "  " + each.FrameworkId + "  " + Kiln::EnumText(each.State);
        if (each.KeepAliveCount > 0) report += " (kept)";
        // Skin, icon and load time appear together, and only for a campaign that has a skin key.
        if (!each.SkinKey.empty())
            report += "  " + each.SkinKey + " " + each.IconKey + " in " +
                      std::to_string(each.LoadMilliseconds) + " ms";
        // A first start goes without mention: a Generation of 3 gives "started 3 times", and 1
        // gives nothing.
        if (each.Generation > 1) report += "  started " + std::to_string(each.Generation) + " times";
        report += "\n";
    }
    // Added only while a reload is pending, together with what blocks it at this moment.
    if (services.Get<IConfigsSettingsManager>().NeedReload().Value())
        report +=
            "Others wait for ten quiet seconds. Now: " + services.Get<ReloadSafeState>().BlockReason() + "\n";
    return report;
}

std::string CampaignsDebugMenuPage::Gates(Kiln::Container& services) {
    std::string report;
    // These reports are joined as they come and have to bring their own line ends, unlike those
    // below, which get one here.
    for (const auto* offer : services.All<CampaignOffer>())
        report += offer->DebugGateReports();
    for (const auto& coupon : services.Get<CouponLifecycle>().DebugGateReports())
        report += coupon.ToString() + "\n";
    report += services.Get<NoAdsOfferManager>().DebugIconReport() + "\n";
    // A generic function, so that it takes both drivers' machines even if their types differ.
    const auto stateOf = [](const auto& machine) {
        return machine.Name() + ": " + Kiln::EnumText(machine.CurrentState()) + "\n";
    };
    return report + stateOf(services.Get<GemOfferMachineDriver>().Machine) +
           stateOf(services.Get<CouponOfferMachineDriver>().Machine);
}

Kiln::Stream<std::string> CampaignsDebugMenuPage::LifecyclesNow() const {
    return Watch([this] { return Lifecycles(_instantiator->Container); });
}

Kiln::Stream<std::string> CampaignsDebugMenuPage::GatesNow() const {
    return Watch([this] { return Gates(_instantiator->Container); });
}

} // namespace Quorvel::Tillwick
