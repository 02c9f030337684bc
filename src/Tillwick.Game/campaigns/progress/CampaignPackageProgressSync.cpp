/*
 * Prunes saved campaign progress against the applied configuration. Initialize() runs
 * RemoveAbsent() once, which offers the store a test for each entry: the entry goes only if its
 * campaign isn't in the package and KeepReason() finds nothing to keep it for.
 */
#include "Tillwick.Game/campaigns/progress/CampaignPackageProgressSync.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

int CampaignPackageProgressSync::RemoveAbsent() {
    const auto package = _settings.Applied().Value();
    // Without a package every campaign would look absent, and with a wrong clock a running one
    // could look ended. Either way progress would be lost, so nothing is removed.
    if (!package || !_serverTime.IsServerTimeSyncedThisSession().Value()) return 0;
    const auto now = _time.NowUTC();
    const auto isAbsent = [&](const CampaignProgressEnvelope& envelope) {
        return std::ranges::find(*package, envelope.CampaignId, &Kestrun::EventData::CampaignId) ==
               package->end();
    };
    const auto removed = _store.PruneWhere(
        [&](const auto& envelope) { return isAbsent(envelope) && !KeepReason(envelope, now); });
    return static_cast<int>(removed.size());
}

// A campaign may be published again before its end. Players must then find their progress, and get no reward
// twice.
std::optional<std::string> CampaignPackageProgressSync::KeepReason(const CampaignProgressEnvelope& envelope,
                                                                   Kiln::DateTime nowUtc) const {
    // The retention rules are asked first, so they can keep a record even after its end.
    for (const auto* retention : _retentions)
        if (auto reason = retention->KeepReason(envelope, nowUtc)) return reason;
    // A missing end has the default value, which lies before any real time. Without this check the
    // record would count as ended and be removed.
    if (envelope.EndUtc == Kiln::DateTime()) return "record has no readable end";
    if (nowUtc < envelope.EndUtc) return "record is kept until its end";
    return std::nullopt;
}

} // namespace Quorvel::Tillwick
