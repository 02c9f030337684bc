/*
 * Registers the services that find, load and keep content, so that the container can build them
 * from one another. The settings go in as a finished object, the rest by type, some of them
 * together with an interface. The asset providers draw on the catalogs and on
 * ResourcesRuntimeService, which are bound beside them.
 */
#include "ORBSDK.ContentManagement/ContentManagementInstaller.h"

#include "Kiln/container/Container.h"
#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"
#include "ORBSDK.ContentManagement/bundles/IContentLoadFaults.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "ORBSDK.ContentManagement/bundles/SpriteAtlasLateBinder.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"

namespace Quorvel {

void ContentManagementInstaller::InstallBindings(Kiln::Container& container) const {
    // Binds a copy, so that the container doesn't depend on this installer, which may be a
    // temporary as in the header's example.
    container.BindInstance(std::make_shared<BundlePrioritySettings>(_prioritySettings));
    container.Bind<AssetCatalog>();
    container.Bind<ShippedContent, IContentSource>();
    container.Bind<ContentCatalogAddressesCollector>();
    container.Bind<ManifestAssetsRegistry>();
    container.Bind<ContentCatalogService, IContentCatalogService>();
    container.Bind<ResourcesRuntimeService>();
    container.Bind<GameObjectAssetProvider>();
    container.Bind<ScriptableAssetProvider>();
    // The plain provider: it loads atlases, but keeps no list of their sprites as AtlasManager
    // does.
    container.Bind<SpriteAtlasProvider>();
    container.Bind<NoContentLoadFaults, IContentLoadFaults>();
    container.Bind<NoDefaultBundleKeys, IDefaultBundleKeys>();
    container.Bind<NoSharedBundleKeys, ISharedBundleKeys>();
    container.Bind<ManifestLoadService, IManifestLoadService>();
    container.Bind<ManifestTokensService>();
    container.Bind<SpriteAtlasLateBinder>().AtStart(); // must subscribe before any bundle is loaded
}

} // namespace Quorvel
