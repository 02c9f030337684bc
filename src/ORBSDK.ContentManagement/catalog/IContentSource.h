#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <exception>
#include <string>
#include <vector>

namespace Quorvel {

class AssetCatalog;

// How far a download is.
struct DownloadStatus {
    std::uint64_t TotalBytes = 0;
    std::uint64_t DownloadedBytes = 0;

    float Percent() const { // from 0 to 1
        return TotalBytes == 0 ? 0 : static_cast<float>(DownloadedBytes) / static_cast<float>(TotalBytes);
    }
};

// A download under way. Its task fails when it does.
struct ContentDownload {
    Kiln::ReadOnlyProperty<DownloadStatus> Status;
    Kiln::Task<> Completion;
};

// Where content comes from. Assets are named by their address.
class IContentSource {
public:
    virtual ~IContentSource() = default;

    // Adds all that there is.
    virtual Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) = 0;
    // How many bytes must still be fetched before the assets can be loaded.
    virtual Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) = 0;
    virtual ContentDownload DownloadDependencies(std::vector<std::string> addresses) = 0;
    // Removes what was fetched for assets that no catalog has any more.
    virtual void CleanBundleCache() = 0;
};

} // namespace Quorvel
