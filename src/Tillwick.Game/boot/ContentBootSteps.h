#pragma once

#include "ORBSDK.ContentManagement/bundles/IManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/IContentCatalogService.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

// The steps of the start that get the content of campaigns. When one fails it is reported, and the game
// starts without that.
class ContentBootSteps {
public:
    static constexpr const char* LogTag = "[Content]";

    ContentBootSteps(IContentCatalogService& catalog, IManifestLoadService& manifests,
                     const ICampaignLifecycles& lifecycles);

    Kiln::Stream<LoadingStatus> InitializeCatalog();
    Kiln::Stream<LoadingStatus> LoadAlwaysBundles();
    // Whether any live campaign is loading its content: now, and whenever a campaign moves on.
    const Kiln::Stream<bool> IsAnyLoadingAssets;

private:
    Kiln::Stream<LoadingStatus> RunStep(
        const std::string& name, std::function<Kiln::Task<>()> start,
        std::function<void()> succeeded = [] {});

    IContentCatalogService& catalog;
    IManifestLoadService& manifests;
    bool alwaysBundlesLoaded = false;
};

} // namespace Quorvel::Tillwick
