#pragma once

#include "Kiln/container/Lifecycle.h"
#include "ORBSDK.ContentManagement/catalog/ShippedContent.h"
#include "ORBSDK.ContentManagement/catalog/published/PublishedCatalog.h"
#include "Tillwick.Core/data/MessageSigner.h"

#include <map>
#include <optional>
#include <set>

namespace Kiln {
class HttpClient;
} // namespace Kiln

namespace Quorvel {

// The content that comes with the game, and more that a server has published. The server's catalog is
// requested at each start of the game, and kept for starts without a network. A bundle is downloaded as a
// whole when it is first loaded, and stays on the device as long as it is in the catalog.
class PublishedContent : public IContentSource, public Kiln::IInitializable {
public:
    // The address is that of the server's folder, with a slash at its end.
    PublishedContent(Kiln::HttpClient& http, std::string address, MessageSigner signer)
        : _http(http), _address(std::move(address)), _signer(std::move(signer)) {}

    // Until this many seconds after the start, loading waits for the server's catalog: the splash takes that
    // long anyway. A catalog that arrives later is used from the next start on.
    static constexpr double CatalogTimeout = 1;
    // Seconds until the request for a file times out.
    static constexpr int FileTimeout = 20;

    // Requests the server's catalog.
    void Initialize() override;

    Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) override;
    Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) override;
    ContentDownload DownloadDependencies(std::vector<std::string> addresses) override;
    void CleanBundleCache() override;

private:
    Kiln::Task<> RenewCatalogAsync();
    void ReadKeptCatalog();
    Kiln::Task<std::string> GetAsync(std::string name);

    // The files that are missing on the device, of all bundles to which these assets belong.
    std::vector<PublishedFile> MissingFor(const std::vector<std::string>& addresses);
    bool IsHere(const PublishedFile& file);
    Kiln::Task<> DownloadAsync(std::vector<PublishedFile> files, Kiln::Property<DownloadStatus> status);
    // Simultaneous downloads of a file share one request.
    Kiln::Task<> DownloadFile(const PublishedFile& file);
    Kiln::Task<> DownloadFileNow(PublishedFile file);

    Kiln::HttpClient& _http;
    std::string _address;
    MessageSigner _signer;
    ShippedContent _shipped;
    std::optional<Kiln::Task<>> _renewal;
    double _startedAt = 0;
    std::vector<PublishedFile> _files;
    std::set<std::string> _verifiedFiles; // names of files that are on the device and undamaged
    std::map<std::string, Kiln::Task<>> _downloads;
};

} // namespace Quorvel
