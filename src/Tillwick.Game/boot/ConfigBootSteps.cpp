/*
 * Adapts the parsing of configs and the download of campaigns to loading steps. Both report Ready
 * without passing on how the work ended.
 */
#include "Tillwick.Game/boot/ConfigBootSteps.h"

#include "Tillwick.Game/boot/CampaignDownloadWait.h"

namespace Quorvel::Tillwick {

Kiln::Stream<LoadingStatus> ConfigBootSteps::ParseAndOverrideKestrunConfigs() {
    return Kiln::ToStream(_forceUpdate.ParseAndOverrideConfigs()).Map([](const auto&) {
        return LoadingStatus::Ready;
    });
}

Kiln::Stream<LoadingStatus> ConfigBootSteps::CampaignsDownload() {
    // The gate is read once, as the step begins; opening it later doesn't start a wait.
    return CampaignDownloadWait::Run(
        _gate.IsOpen.Value(), _configs.FetchStatus(), _content.IsAnyLoadingAssets,
        Kiln::TimeSpan::FromSeconds(Consts::PreloaderCampaignBudgetSec), Kiln::MainThreadUnscaled());
}

} // namespace Quorvel::Tillwick
