/*
 * Holds the loading until the campaigns are settled or the time is up, whichever comes first. Both
 * ways end in Ready, so slow or failed campaigns delay the start but don't stop it.
 */
#include "Tillwick.Game/boot/CampaignDownloadWait.h"

#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

using Kiln::Stream;

Stream<LoadingStatus> CampaignDownloadWait::Run(
    bool requestsAllowed, const Kiln::ReadOnlyProperty<CampaignFetchStatus>& fetchStatus,
    const Stream<bool>& isAnyLoadingAssets, Kiln::TimeSpan budget, Kiln::IScheduler& scheduler) {
    if (!requestsAllowed) return Kiln::Just(LoadingStatus::Ready);
    // Waits in two steps: first for the request to be settled, then, only if campaigns were
    // received, for their content. A failed request has no content to wait for and ends the wait.
    const auto settled =
        fetchStatus.First(IsSettled).SwitchMap([isAnyLoadingAssets](CampaignFetchStatus status) {
            const bool hasCampaigns = status == CampaignFetchStatus::Received;
            return hasCampaigns ? ContentSettled(isAnyLoadingAssets) : Kiln::Just(true);
        });
    // One budget covers both steps. Of 3 seconds, a request that takes 2 leaves 1 for the content.
    const auto timeIsUp =
        Kiln::Timer(budget.TotalSeconds(), scheduler).Map([](std::int64_t) { return true; });
    return Kiln::Merge<bool>({settled, timeIsUp}).First().Map([](bool) { return LoadingStatus::Ready; });
}

bool CampaignDownloadWait::IsSettled(CampaignFetchStatus status) {
    return status == CampaignFetchStatus::Received || status == CampaignFetchStatus::Failed;
}

Stream<bool> CampaignDownloadWait::ContentSettled(const Stream<bool>& isAnyLoadingAssets) {
    return isAnyLoadingAssets.First(RXExt::IsFalse);
}

} // namespace Quorvel::Tillwick
