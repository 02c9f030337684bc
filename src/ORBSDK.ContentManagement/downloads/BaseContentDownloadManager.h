#pragma once

#include "Kiln/tasks/Task.h"

#include <functional>
#include <string>

namespace Quorvel {

class DownloadSpeedValidator;
class IContentSource;
class ManifestAssetsRegistry;

// Downloads single bundles, and has their speed watched meanwhile.
class BaseContentDownloadManager {
protected:
    BaseContentDownloadManager(const ManifestAssetsRegistry& registry, IContentSource& source,
                               DownloadSpeedValidator& speed)
        : _manifestAssetsRegistry(registry), _source(source), _downloadSpeedValidator(speed) {}

    // Ends when everything is there, and fails if that can't be had. Each frame the function is told how far
    // it is, from 0 to 1.
    Kiln::Task<> DownloadDependenciesByManifestAsync(std::string manifest,
                                                     std::function<void(float)> progressed);

    const ManifestAssetsRegistry& _manifestAssetsRegistry;
    IContentSource& _source;
    DownloadSpeedValidator& _downloadSpeedValidator;
};

} // namespace Quorvel
