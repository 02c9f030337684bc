/*
 * Runs the loads and unloads of each campaign type one after another, while different types don't
 * wait for each other here. A request waits for the Tail of its type and then becomes the new
 * Tail. Loads run whether or not a need is counted, but the end of the last need queues an unload.
 */
#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

using enum ManifestLoadResult;

// Drops the result, so that loads and unloads can share one type of Tail.
static Kiln::Task<> EndOf(Kiln::Task<ManifestLoadResult> load) { co_await load.Completion(); }

Kiln::Task<ManifestLoadResult> CampaignTypeTokens::LoadAsync(const std::string& frameworkId,
                                                             const std::string& manifestKey) {
    // The first request claims the key for its type, even if the load fails later. Unloading
    // doesn't give the claim up.
    const std::string& owner = _keyOwners.try_emplace(manifestKey, frameworkId).first->second;
    if (owner != frameworkId) {
        Debug::LogWarning("[Content] CampaignTypeTokens: '" + manifestKey + "' belongs to '" + owner +
                          "'; '" + frameworkId + "' may not load it");
        return Kiln::Finished(Failed);
    }
    auto& tail = _slots[frameworkId].Tail;
    // Must get the old Tail before the next line replaces it, or the order of requests would be
    // lost.
    const auto load = LoadAfter(tail, frameworkId, manifestKey);
    tail = EndOf(load);
    return load;
}

// Takes its arguments by value, because the coroutine may still be waiting when the caller's
// strings are gone.
Kiln::Task<ManifestLoadResult> CampaignTypeTokens::LoadAfter(Kiln::Task<> before, std::string frameworkId,
                                                             std::string manifestKey) {
    co_await before.Completion();
    if (CurrentKey(frameworkId) == manifestKey) co_return Loaded;
    const auto token = _tokens.GetTokenFor(frameworkId);
    const auto result = co_await token->LoadContentAsync(manifestKey);
    // The current key decides, not the result alone: a load that reports Loaded still counts as
    // Superseded if its bundle isn't the current one by now.
    if (CurrentKey(frameworkId) == manifestKey) co_return Loaded;
    if (result == Loaded || result == Superseded) co_return Superseded;
    // After a failure, the token still holds the previous bundle. Loading that again makes it the current
    // one.
    if (!token->Manifest().empty()) co_await token->LoadContentAsync(token->Manifest());
    co_return result;
}

Kiln::Subscription CampaignTypeTokens::AddNeed(const std::string& frameworkId) {
    ++_slots[frameworkId].NeedCount;
    // The callback uses this object, so the subscription must end before the object does.
    return Kiln::Subscription([this, frameworkId] { ReleaseNeed(frameworkId); });
}

void CampaignTypeTokens::ReleaseNeed(const std::string& frameworkId) {
    auto& slot = _slots[frameworkId];
    if (--slot.NeedCount == 0) slot.Tail = UnloadAfter(slot.Tail, frameworkId);
}

// Unloads the bundle after all earlier requests, unless it is needed again by then.
Kiln::Task<> CampaignTypeTokens::UnloadAfter(Kiln::Task<> before, std::string frameworkId) {
    co_await before.Completion();
    if (NeedCount(frameworkId) == 0) co_await _tokens.GetTokenFor(frameworkId)->UnloadContentAsync();
}

int CampaignTypeTokens::NeedCount(const std::string& frameworkId) const {
    const auto slot = _slots.find(frameworkId);
    return slot == _slots.end() ? 0 : slot->second.NeedCount;
}

// The token's status isn't enough. The bundle service must hold the bundle too, or the key counts
// as empty and LoadAfter loads the bundle again.
std::string CampaignTypeTokens::CurrentKey(const std::string& frameworkId) const {
    const auto token = _tokens.GetTokenFor(frameworkId);
    const bool isLoaded =
        token->Status() == ContentStatus::Loaded && _bundles.TryGetLoaded(token->Manifest()) != nullptr;
    return isLoaded ? token->Manifest() : "";
}

} // namespace Quorvel::Tillwick
