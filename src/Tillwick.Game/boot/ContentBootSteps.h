#pragma once

#include "ORBSDK.ContentManagement/bundles/IManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/IContentCatalogService.h"
#include "Tillwick.Game/boot/LoadingManager.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

// The loading steps that get the content of campaigns. If one fails, the error is logged and the game starts
// without that content.
class ContentBootSteps {
public:
    static constexpr const char* LogTag = "[Content]";

    ContentBootSteps(IContentCatalogService& catalog, IManifestLoadService& manifests,
                     const ICampaignLifecycles& lifecycles);

    Kiln::Stream<LoadingStatus> InitializeCatalog();
    Kiln::Stream<LoadingStatus> LoadAlwaysBundles();
    // Whether any live campaign is loading its content. Sent again whenever a campaign changes.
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
