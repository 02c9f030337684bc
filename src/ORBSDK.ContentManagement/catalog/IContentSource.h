#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <exception>
#include <string>
#include <vector>

namespace Quorvel {

class AssetCatalog;

// The progress of a download.
struct DownloadStatus {
    std::uint64_t TotalBytes = 0;
    std::uint64_t DownloadedBytes = 0;

    float Percent() const { // from 0 to 1
        return TotalBytes == 0 ? 0 : static_cast<float>(DownloadedBytes) / static_cast<float>(TotalBytes);
    }
};

// A running download. Its task fails if the download does.
struct ContentDownload {
    Kiln::ReadOnlyProperty<DownloadStatus> Status;
    Kiln::Task<> Completion;
};

// A source of content. Assets are identified by their address.
class IContentSource {
public:
    virtual ~IContentSource() = default;

    // Adds all assets of this source.
    virtual Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) = 0;
    // How many bytes must still be fetched before the assets can be loaded.
    virtual Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) = 0;
    virtual ContentDownload DownloadDependencies(std::vector<std::string> addresses) = 0;
    // Deletes downloads that are no longer in the catalog.
    virtual void CleanBundleCache() = 0;
};

} // namespace Quorvel
