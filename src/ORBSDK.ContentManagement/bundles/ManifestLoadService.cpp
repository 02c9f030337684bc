/*
 * Turns requests for bundles into entries of _loaded, with at most one running load for each key
 * in _inFlight. Loads and unloads draw numbers from one sequence, and a load whose key was
 * unloaded under a higher number gives up its result. Pools can also be released or merged
 * elsewhere, so the service listens to PoolReleased and drops the bundles that lived there.
 */
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"

#include "Kiln/base/EnumText.h"
#include "ORBSDK.ContentManagement/bundles/BundlePrioritySettings.h"
#include "ORBSDK.ContentManagement/bundles/IContentLoadFaults.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Core/data/Sequences.h"

namespace Quorvel {

using Result = ManifestLoadResult;

// _poolReleased is the last member, so the maps and subjects that its handler uses exist before it
// subscribes.
ManifestLoadService::ManifestLoadService(ContentCatalogService& catalog,
                                         const ManifestAssetsRegistry& registry,
                                         ResourcesRuntimeService& resources,
                                         const BundlePrioritySettings& settings,
                                         const IContentLoadFaults& faults,
                                         ScriptableAssetProvider& manifestAssets,
                                         GameObjectAssetProvider& entryAssets)
    : _catalog(catalog), _registry(registry), _resources(resources), _settings(settings), _faults(faults),
      _assets(registry, resources, manifestAssets, entryAssets),
      _poolReleased(
          resources.PoolReleased().Subscribe([this](const std::string& key) { OnPoolReleased(key); })) {}

Kiln::Task<ManifestLoadResult> ManifestLoadService::LoadAsync(std::string manifestKey) {
    if (manifestKey.empty()) co_return Result::NotExists;
    // The number is taken before the first wait, so that an unload during the wait for the
    // catalogs counts as newer. If this load is 1 and that unload is 2, the load ends as
    // Superseded.
    const int intent = ++_intentSequence;
    co_await _catalog.AwaitContentCatalogAsync();
    if (!_registry.HasAddress(manifestKey)) co_return Result::NotExists;

    while (_inFlight.contains(manifestKey)) {
        // A copy, because the running load erases its entry before it completes.
        const auto running = _inFlight.at(manifestKey);
        const auto result = co_await running;
        if (IsSupersededSince(manifestKey, intent)) co_return Result::Superseded;
        // Tries again if the running load was cancelled by an unload that is older than this request.
        if (result != Result::Superseded) co_return result;
    }
    // Needed even without a running load, since the unload may have come while the catalogs were
    // awaited.
    if (IsSupersededSince(manifestKey, intent)) co_return Result::Superseded;
    if (_loaded.contains(manifestKey)) co_return Result::Loaded;
    co_return co_await LoadNowAsync(manifestKey, intent);
}

Kiln::Task<ManifestLoadResult> ManifestLoadService::LoadNowAsync(std::string manifestKey, int intent) {
    const Kiln::TaskSource<ManifestLoadResult> completion;
    // Registered before the first wait in this method, so that later requests join this load and
    // don't start a second one.
    _inFlight.emplace(manifestKey, completion.Task());
    const std::string pool = _settings.PoolKeyOf(manifestKey);
    if (const int delay = _faults.ExtraLoadDelayMs(); delay > 0) co_await Kiln::Seconds(delay / 1000.0);
    if (!_faults.ShouldFailLoad(manifestKey)) co_await _assets.LoadAsync(manifestKey, pool);

    auto result = Result::Failed;
    // Checked before the bundle is looked up: an unload that came during the load wins even if all
    // assets arrived.
    if (IsSupersededSince(manifestKey, intent))
        result = Result::Superseded;
    else if (const auto bundle = _assets.Find(manifestKey, pool)) {
        result = Result::Loaded;
        _loaded[manifestKey] = bundle;
    }
    // Also clears up after a partial load, so that a failed bundle leaves none of its assets in
    // the pool.
    if (result != Result::Loaded) _assets.Release(manifestKey, pool);
    // Must come before completion.Set. A waiting request that tries again would otherwise find
    // this finished load and get Superseded once more. With load 1, unload 2 and load 3, load 3
    // waits for load 1, finds no entry and loads the bundle itself.
    _inFlight.erase(manifestKey);
    if (result == Result::Loaded) _whenLoaded.Publish(manifestKey);
    completion.Set(result);
    co_return result;
}

Kiln::Task<> ManifestLoadService::UnloadAsync(std::string manifestKey) {
    if (_settings.IsAlways(manifestKey)) co_return;
    // Recorded even if nothing is loaded or loading, to reach requests that still wait for the
    // catalogs.
    _lastUnloadIntent[manifestKey] = ++_intentSequence;
    if (_inFlight.contains(manifestKey)) {
        const auto running = _inFlight.at(manifestKey); // once superseded, the load releases the bundle
        co_await running;
    } else if (_loaded.contains(manifestKey)) {
        const std::string pool = _settings.PoolKeyOf(manifestKey);
        // Bundles that get this far aren't Always, so PoolKeyOf gives each its own pool and no
        // other bundle loses its assets.
        _resources.Release(pool);
        OnPoolReleased(pool); // if the pool is already gone, Release sends nothing
    }
}

// Loads one bundle after another and stops at the first failure. Those loaded before it stay
// loaded.
Kiln::Task<> ManifestLoadService::LoadAllAlwaysAsync() {
    for (const auto& key : _settings.AlwaysKeys()) {
        const std::string manifest = "[Content] Always manifest '" + key + "' ";
        if (!_registry.HasAddress(key))
            throw Kiln::InvalidOperationError(manifest + "is not registered in the content catalogs.");
        const auto result = co_await LoadAsync(key);
        if (result != Result::Loaded)
            throw Kiln::InvalidOperationError(manifest + "did not load: " + Kiln::EnumText(result) + ".");
    }
}

std::shared_ptr<const LoadedBundle> ManifestLoadService::TryGetLoaded(const std::string& manifestKey) const {
    return RXExt::GetOrDefault(_loaded, manifestKey);
}

// If the last unload has number 5, load 3 is superseded and load 6 isn't.
bool ManifestLoadService::IsSupersededSince(const std::string& manifestKey, int intent) const {
    return RXExt::GetOrDefault(_lastUnloadIntent, manifestKey) > intent;
}

// Releasing the uniform pool unloads all bundles that share it. The keys are collected first,
// because erasing during the loop would break it and subscribers may change _loaded. The result of
// erase keeps a bundle that is already gone from being announced again.
void ManifestLoadService::OnPoolReleased(const std::string& poolKey) {
    std::vector<std::string> gone;
    for (const auto& [key, _] : _loaded)
        if (_settings.PoolKeyOf(key) == poolKey) gone.push_back(key);
    for (const auto& key : gone)
        if (_loaded.erase(key) > 0) _whenUnloaded.Publish(key);
}

} // namespace Quorvel
