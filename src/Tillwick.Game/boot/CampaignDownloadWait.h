#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/cloud/config/CampaignFetchStatus.h"

namespace Quorvel::Tillwick {

// The step of the start that gives new campaigns a moment, so that the farm opens with them.
struct CampaignDownloadWait {
    // Ready once the campaigns have arrived with all their content, or could not be fetched; at the latest
    // when the budget is used up. Without allowed requests nothing will come, and there is no wait.
    static Kiln::Stream<LoadingStatus> Run(bool requestsAllowed,
                                           const Kiln::ReadOnlyProperty<CampaignFetchStatus>& fetchStatus,
                                           const Kiln::Stream<bool>& isAnyLoadingAssets,
                                           Kiln::TimeSpan budget, Kiln::IScheduler& scheduler);
    static bool IsSettled(CampaignFetchStatus status);

private:
    static Kiln::Stream<bool> ContentSettled(const Kiln::Stream<bool>& isAnyLoadingAssets);
};

} // namespace Quorvel::Tillwick
