/*
 * Collects bundle keys in a set and asks the catalog about them one at a time. Hits are marked in
 * _availability, where waiting callbacks notice them. Enqueuing turns _isReady off and the end of
 * the checks turns it on, so FlushCheckRequest must follow even if the set stayed empty.
 */
#include "ORBSDK.ContentManagement/downloads/ManifestsSyncInfoService.h"

#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.Core/OrbLogger.h"

namespace Quorvel {

void ManifestsSyncInfoService::EnqueueForCheck(const std::string& manifest) {
    _isReady.Set(false);
    if (!IsDownloaded(manifest)) _toCheck.insert(manifest);
}

void ManifestsSyncInfoService::FlushCheckRequest() {
    if (!_isChecking) Kiln::Forget(CheckForDownloadedManifests(), "looking for bundles");
}

Kiln::Task<> ManifestsSyncInfoService::CheckForDownloadedManifests() {
    _isChecking = true;
    while (!_toCheck.empty()) {
        // Taken out before the wait, so a key that is enqueued again during its check stays in the
        // set for another one.
        const std::string manifest = _toCheck.extract(_toCheck.begin()).value();
        const auto check = _catalog.IsBundleDownloaded(manifest);
        co_await check.Completion();
        if (check.HasFailed()) // the other checks continue
            OrbLogger::LogException(check.Error());
        else if (check.Get())
            _availability.MarkAsDownloaded(manifest);
    }
    // Cleared first, so that a subscriber to IsReady can start the next checks.
    _isChecking = false;
    _isReady.Set(true);
}

Kiln::Subscription
ManifestsSyncInfoService::CallbackWhenAvailable(const std::string& manifest,
                                                std::function<void(const std::string&)> callback) {
    return _availability.Arrival(manifest).Subscribe(
        [manifest, callback = std::move(callback)](const auto&) { callback(manifest); });
}

} // namespace Quorvel
