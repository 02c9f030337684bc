#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/cloud/config/CampaignFetchStatus.h"

namespace Quorvel::Tillwick {

// The loading step that waits a moment for new campaigns, so that the farm opens with them.
struct CampaignDownloadWait {
    // Sends Ready once the campaigns have arrived with all their content, their request has failed, or the
    // budget is used up. If requests aren't allowed, there is no wait.
    static Kiln::Stream<LoadingStatus> Run(bool requestsAllowed,
                                           const Kiln::ReadOnlyProperty<CampaignFetchStatus>& fetchStatus,
                                           const Kiln::Stream<bool>& isAnyLoadingAssets,
                                           Kiln::TimeSpan budget, Kiln::IScheduler& scheduler);
    static bool IsSettled(CampaignFetchStatus status);

private:
    static Kiln::Stream<bool> ContentSettled(const Kiln::Stream<bool>& isAnyLoadingAssets);
};

} // namespace Quorvel::Tillwick
