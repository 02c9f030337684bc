#pragma once

#include "Kiln/tasks/Task.h"

#include <functional>
#include <string>

namespace Quorvel {

class DownloadSpeedValidator;
class IContentSource;
class ManifestAssetsRegistry;

// Downloads single bundles, and has their speed measured.
class BaseContentDownloadManager {
protected:
    BaseContentDownloadManager(const ManifestAssetsRegistry& registry, IContentSource& source,
                               DownloadSpeedValidator& speed)
        : _manifestAssetsRegistry(registry), _source(source), _downloadSpeedValidator(speed) {}

    // Ends when the bundle has been downloaded, or fails. Calls the function in each frame with the progress,
    // from 0 to 1.
    Kiln::Task<> DownloadDependenciesByManifestAsync(std::string manifest,
                                                     std::function<void(float)> progressed);

    const ManifestAssetsRegistry& _manifestAssetsRegistry;
    IContentSource& _source;
    DownloadSpeedValidator& _downloadSpeedValidator;
};

} // namespace Quorvel
