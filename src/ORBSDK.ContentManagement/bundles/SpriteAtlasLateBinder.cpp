/*
 * Answers requests for sprite atlases with those that loaded bundles use. When a bundle is loaded,
 * its atlas names are recorded in _atlasNamesByManifest and each atlas is loaded. A request is
 * answered at once if Find returns its atlas, and otherwise waits in _pendingRequests until
 * LoadAtlasAsync has it. Unloading a bundle drops the waiting requests for atlases that no other
 * loaded bundle lists.
 */
#include "ORBSDK.ContentManagement/bundles/SpriteAtlasLateBinder.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"
#include "ORBSDK.ContentManagement/bundles/BundlePrioritySettings.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

#include <algorithm>
#include <utility>

namespace Quorvel {

SpriteAtlasLateBinder::SpriteAtlasLateBinder(const ManifestLoadService& manifests,
                                             const ManifestAssetsRegistry& registry,
                                             const IDefaultBundleKeys& defaultKeys,
                                             const ISharedBundleKeys& sharedKeys,
                                             SpriteAtlasProvider& atlases,
                                             const BundlePrioritySettings& settings)
    : _manifests(manifests), _registry(registry), _defaultKeys(defaultKeys), _sharedKeys(sharedKeys),
      _atlases(atlases), _settings(settings) {
    _subscriptions.Add(manifests.Loaded().Subscribe([this](const std::string& key) { OnLoaded(key); }));
    _subscriptions.Add(manifests.Unloaded().Subscribe([this](const std::string& key) { OnUnloaded(key); }));
    _subscriptions.Add(
        Kiln::AtlasRequests().Subscribe([this](const Request& request) { OnRequested(request); }));
}

void SpriteAtlasLateBinder::Dispose() {
    // Ended first, so that no new request is stored after the list is cleared. A load that ends
    // later finds nobody to answer.
    _subscriptions.End();
    _pendingRequests.clear();
}

void SpriteAtlasLateBinder::OnLoaded(const std::string& manifestKey) {
    if (!_manifests.TryGetLoaded(manifestKey)) return; // an earlier subscriber has unloaded the bundle
    const auto names = AtlasesFor(manifestKey);
    // Recorded before the loads start, because Find returns null for an atlas that isn't listed,
    // and LoadAtlasAsync would then leave its requests waiting.
    _atlasNamesByManifest[manifestKey] = names;
    for (const auto& name : names)
        Kiln::Forget(LoadAtlasAsync(name, _settings.PoolKeyOf(manifestKey)), "loading the atlas " + name);
}

std::set<std::string> SpriteAtlasLateBinder::AtlasesFor(const std::string& manifestKey) const {
    std::vector<std::string> bundles{manifestKey};
    const auto defaults = _defaultKeys.Keys();
    const bool isDefault = std::ranges::find(defaults, manifestKey) != defaults.end();
    if (!isDefault)
        std::ranges::copy_if(defaults, std::back_inserter(bundles),
                             [&](const std::string& key) { return _registry.IsSkinOf(manifestKey, key); });
    // More than one bundle here means that this one is a skin. A skin "X" of the default "A" gets
    // the atlases of "X", "A" and the shared bundles; "A" gets its own and the shared ones; an
    // unrelated bundle only its own.
    if (isDefault || bundles.size() > 1) std::ranges::copy(_sharedKeys.Keys(), std::back_inserter(bundles));

    std::set<std::string> names;
    for (const auto& bundle : bundles)
        for (const auto& name : _registry.AtlasNamesOf(bundle))
            names.insert(name);
    return names;
}

// The strings are taken by value because they must outlast the caller's while the load is awaited.
// The name must be known to the registry, as those from AtlasesFor are.
Kiln::Task<> SpriteAtlasLateBinder::LoadAtlasAsync(std::string atlasName, std::string poolKey) {
    co_await _atlases.LoadAsync(*_registry.TryGetAtlasAddress(atlasName), poolKey);
    auto* atlas = Find(atlasName); // null if its bundle was unloaded
    if (!atlas) co_return;
    // Takes the requests out before answering, so that each is answered once even if two bundles
    // load the same atlas.
    for (const auto& request : std::exchange(_pendingRequests[atlasName], {}))
        Answer(request, *atlas);
}

void SpriteAtlasLateBinder::OnRequested(const Request& request) {
    if (auto* atlas = Find(request->atlas)) return Answer(request, *atlas);
    auto& pending = _pendingRequests[request->atlas];
    if (!IsListed(request->atlas)) pending.clear(); // if no loaded bundle uses it, keeps only this request
    pending.push_back(request);
}

void SpriteAtlasLateBinder::OnUnloaded(const std::string& manifestKey) {
    // The names are removed first, so that IsListed counts only the other bundles. An atlas that
    // one of them also uses keeps its requests.
    for (const auto& name : std::exchange(_atlasNamesByManifest[manifestKey], {}))
        if (!IsListed(name)) _pendingRequests.erase(name);
}

bool SpriteAtlasLateBinder::IsListed(const std::string& atlasName) const {
    return std::ranges::any_of(_atlasNamesByManifest,
                               [&](const auto& manifest) { return manifest.second.contains(atlasName); });
}

Kiln::SpriteAtlas* SpriteAtlasLateBinder::Find(const std::string& atlasName) const {
    // Checking the list first also ensures that the name has an address, since listed names come
    // from the registry.
    return IsListed(atlasName) ? _atlases.GetAsset(*_registry.TryGetAtlasAddress(atlasName)) : nullptr;
}

void SpriteAtlasLateBinder::Answer(const Request& request, Kiln::SpriteAtlas& atlas) {
    Kiln::RunSafely("showing the atlas " + request->atlas, [&] { request->answer(atlas); });
}

} // namespace Quorvel
