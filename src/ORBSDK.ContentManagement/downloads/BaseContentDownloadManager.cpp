/*
 * Finds a bundle's manifest address by its key, starts the download, and polls it once in each
 * frame. Each poll passes the status to the speed validator and the progress to the caller.
 */
#include "ORBSDK.ContentManagement/downloads/BaseContentDownloadManager.h"

#include "ORBSDK.ContentManagement/catalog/IContentSource.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/downloads/DownloadSpeedValidator.h"

namespace Quorvel {

Kiln::Task<>
BaseContentDownloadManager::DownloadDependenciesByManifestAsync(std::string manifest,
                                                                std::function<void(float)> progressed) {
    const auto pair = _manifestAssetsRegistry.TryGetAddress(manifest);
    if (!pair) throw Kiln::KeyError("[Content] No catalog has the bundle '" + manifest + "'.");
    const auto download = _source.DownloadDependencies({pair->Address});
    do {
        // Waiting comes first, so even a download that is done at once is reported once.
        co_await Kiln::Frames(1);
        const auto status = download.Status.Value();
        _downloadSpeedValidator.AppendDownloadStatus(status, manifest);
        // Without bytes to fetch, Percent() stays 0, so the end is reported as 1 explicitly.
        progressed(download.Completion.IsDone() ? 1 : status.Percent());
    } while (!download.Completion.IsDone());
    // Raises the error of a failed download.
    download.Completion.Get();
}

} // namespace Quorvel
