#pragma once

#include "Kiln/canvas/SpriteAtlas.h"
#include "ORBSDK.ContentManagement/assets/AssetProviders.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Quorvel {

class BundlePrioritySettings;
class IDefaultBundleKeys;
class ISharedBundleKeys;
class ManifestAssetsRegistry;
class ManifestLoadService;

// Gives the screen the atlases of loaded bundles. A skin also uses the atlases of the default bundles that it
// can replace. Skins and default bundles also use the shared atlases.
class SpriteAtlasLateBinder : public Kiln::IDisposable {
public:
    SpriteAtlasLateBinder(const ManifestLoadService& manifests, const ManifestAssetsRegistry& registry,
                          const IDefaultBundleKeys& defaultKeys, const ISharedBundleKeys& sharedKeys,
                          SpriteAtlasProvider& atlases, const BundlePrioritySettings& settings);
    void Dispose() override;

private:
    using Request = std::shared_ptr<const Kiln::AtlasRequest>;

    void OnLoaded(const std::string& manifestKey);
    void OnUnloaded(const std::string& manifestKey);
    void OnRequested(const Request& request);

    std::set<std::string> AtlasesFor(const std::string& manifestKey) const;
    Kiln::Task<> LoadAtlasAsync(std::string atlasName, std::string poolKey);
    bool IsListed(const std::string& atlasName) const;
    // Null unless the atlas is loaded and a loaded bundle uses it.
    Kiln::SpriteAtlas* Find(const std::string& atlasName) const;
    static void Answer(const Request& request, Kiln::SpriteAtlas& atlas);

    const ManifestLoadService& _manifests;
    const ManifestAssetsRegistry& _registry;
    const IDefaultBundleKeys& _defaultKeys;
    const ISharedBundleKeys& _sharedKeys;
    SpriteAtlasProvider& _atlases;
    const BundlePrioritySettings& _settings;
    std::map<std::string, std::set<std::string>> _atlasNamesByManifest; // of loaded bundles
    std::map<std::string, std::vector<Request>> _pendingRequests;       // by atlas name
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel
