#include "Tillwick.Game/boot/ConfigBootSteps.h"

#include "Tillwick.Game/boot/CampaignDownloadWait.h"

namespace Quorvel::Tillwick {

static constexpr double patience = 2.5; // seconds; with a slow backend the last answer holds

Kiln::Stream<LoadingStatus> ConfigBootSteps::ParseAndOverrideKestrunConfigs() {
    return Kiln::ToStream(_forceUpdate.ParseAndOverrideConfigs(patience)).Map([](const auto&) {
        return LoadingStatus::Ready;
    });
}

Kiln::Stream<LoadingStatus> ConfigBootSteps::CampaignsDownload() {
    return CampaignDownloadWait::Run(
        _gate.IsOpen.Value(), _configs.FetchStatus(), _content.IsAnyLoadingAssets,
        Kiln::TimeSpan::FromSeconds(Consts::PreloaderCampaignBudgetSec), Kiln::MainThreadUnscaled());
}

} // namespace Quorvel::Tillwick
