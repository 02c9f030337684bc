#pragma once

#include "ORBSDK.ContentManagement/bundles/BundlePrioritySettings.h"

namespace Kiln {
class Container;
} // namespace Kiln

namespace Quorvel {

// Installs the services for bundles of content: object templates with their pictures, which are in memory
// only while they are used.
//
//     container.Install(ContentManagementInstaller(BundlePrioritySettings(rows)));
//     co_await container.Get<ContentCatalogService>().InitializeAsync();        // once, when the game starts
//
//     const auto token = container.Get<ManifestTokensService>().GetTokenFor("gemOffer");
//     if (co_await token->LoadContentAsync("SpringOffer") == ManifestLoadResult::Loaded) {
//         const auto bundle = container.Get<ManifestLoadService>().TryGetLoaded("SpringOffer");
//         instantiator.Instantiate(*bundle->TryGet("GemOfferPopup"));
//     }
//     co_await token->UnloadContentAsync();
//
// BundleAssets.h describes what is in a bundle.
class ContentManagementInstaller {
public:
    explicit ContentManagementInstaller(BundlePrioritySettings prioritySettings)
        : _prioritySettings(std::move(prioritySettings)) {}
    void InstallBindings(Kiln::Container& container) const;

private:
    BundlePrioritySettings _prioritySettings;
};

} // namespace Quorvel
