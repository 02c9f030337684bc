/*
 * Prepares campaign content while the game boots. InitializeCatalog and LoadAlwaysBundles skip
 * work that is already done and leave the rest to RunStep, which turns a task into a stream that
 * gives Ready even when the task fails. The streams capture this object, so it must outlive them.
 */
#include "Tillwick.Game/boot/ContentBootSteps.h"

#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

using Kiln::Stream;

// StartWith(true) only triggers a first answer for a new subscriber; Map ignores the value and
// asks the lifecycles afresh.
ContentBootSteps::ContentBootSteps(IContentCatalogService& catalog, IManifestLoadService& manifests,
                                   const ICampaignLifecycles& lifecycles)
    : IsAnyLoadingAssets(lifecycles.Changed().StartWith(true).Map(
          [&lifecycles](bool) { return lifecycles.IsAnyLoadingAssets(); })),
      catalog(catalog), manifests(manifests) {}

Stream<LoadingStatus> ContentBootSteps::InitializeCatalog() {
    if (catalog.IsContentCatalogsAccessible()) return Kiln::Just(LoadingStatus::Ready);
    return RunStep("InitializeCatalog", [this] { return catalog.InitializeAsync(); });
}

Stream<LoadingStatus> ContentBootSteps::LoadAlwaysBundles() {
    // The flag is set only after a success, so a failed load is tried again on the next call.
    if (alwaysBundlesLoaded) return Kiln::Just(LoadingStatus::Ready);
    return RunStep(
        "LoadAlwaysBundles", [this] { return manifests.LoadAllAlwaysAsync(); },
        [this] { alwaysBundlesLoaded = true; });
}

Stream<LoadingStatus> ContentBootSteps::RunStep(const std::string& name, std::function<Kiln::Task<>()> start,
                                                std::function<void()> succeeded) {
    return Kiln::Defer([start] { return Kiln::ToStream(start()); })
        .Map([succeeded](const auto&) {
            succeeded();
            return LoadingStatus::Ready;
        })
        .Catch([name](const std::exception& error) {
            Debug::LogRecurring(std::string(LogTag) + " Boot step " + name +
                                " failed, the game starts without it: " + Kiln::ErrorText(error));
            return Kiln::Just(LoadingStatus::Ready);
        });
}

} // namespace Quorvel::Tillwick
