/*
 * Combines the shipped content with bundles from a server. Initialize starts renewing the kept
 * catalog file. ReadCatalogAsync waits for that for a limited time, registers the shipped assets,
 * and then adds the bundles that the kept file names. The resulting list of files is the basis for
 * download sizes, downloads and cleaning. Downloaded files are checked against their catalog entry
 * before they are stored.
 */
#include "ORBSDK.ContentManagement/catalog/published/PublishedContent.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/http/HttpClient.h"
#include "Kiln/http/Url.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "ORBSDK.ContentManagement/catalog/BundleAssets.h"
#include "Tillwick.Core/data/Sha256.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel {

namespace fs = std::filesystem;

namespace {

// Holds the catalog file and, next to it, one folder for each bundle. BuiltInContentCatalogService
// unpacks its catalog to the same place.
fs::path Folder() { return fs::path(Kiln::ApplicationFacts::Current().dataPath) / "content"; }

// Returns an empty text for a missing or unreadable file: both are downloaded again.
std::string ReadIfThere(const fs::path& path) {
    // A missing file is normal before the first download, so it causes no warning.
    if (Kiln::IsMissing(path)) return "";
    try {
        return Kiln::ReadFile(path);
    } catch (const Kiln::IOError& error) {
        Debug::LogWarning(std::string("[Content] ") + error.what());
        return "";
    }
}

// Monotonic, so that setting the device's clock can't stretch or cut the wait for the catalog.
double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

void LogFault(const std::exception& error) {
    Debug::LogWarning(std::string("[Content] The published catalog can't be renewed or read: ") +
                      error.what());
}

} // namespace

// The catalog

void PublishedContent::Initialize() {
    // The time limit counts from here, not from the call of ReadCatalogAsync.
    _startedAt = Now();
    _renewal = RenewCatalogAsync();
}

Kiln::Task<> PublishedContent::RenewCatalogAsync() {
    const std::string name = PublishedCatalog::FileName();
    try {
        // The small checksum file is requested first, such as "catalog_1.2.hash" for
        // "catalog_1.2.json". If it matches the kept catalog, the catalog itself isn't fetched.
        const std::string checksum = co_await GetAsync(fs::path(name).replace_extension(".hash"));
        if (checksum == Sha256(ReadIfThere(Folder() / name))) co_return;
        const std::string text = co_await GetAsync(name);
        // The result isn't used. The call raises an error for an invalid catalog before the kept
        // one is overwritten.
        PublishedCatalog::Read(text, _signer);
        Kiln::WriteFileWhole(Folder() / name, text);
    } catch (const std::exception& error) {
        // Errors end here, so that a start without a network goes on with the kept catalog.
        LogFault(error);
    }
}

Kiln::Task<> PublishedContent::ReadCatalogAsync(AssetCatalog& catalog) {
    if (_renewal) {
        // With a start at 10.0 and a limit of 1 second, a call at 10.3 waits at most 0.7 seconds.
        // A call at 12.0 would give -1, which is raised to 0.
        const double timeout = std::max(0.0, _startedAt + CatalogTimeout - Now());
        const auto inTime = Kiln::OrTimeout(*_renewal, timeout);
        co_await inTime.Completion();
        (void)inTime.Error(); // marks a timeout as handled, so that it isn't logged
    }
    // The shipped assets must be in the catalog before the keys are collected below, and the
    // published ones must not be.
    co_await _shipped.ReadCatalogAsync(catalog);

    ReadKeptCatalog();
    std::set<std::string> shipped;
    for (const auto& location : catalog.Locations())
        shipped.insert(BundleAssets::KeyOf(location.Address));
    // Shipped bundles take precedence as a whole: if "Spring" is shipped, no published file of
    // "Spring" stays in the list, not even one that the shipped bundle lacks.
    std::erase_if(_files, [&](const auto& file) { return shipped.contains(BundleAssets::KeyOf(file.Name)); });

    std::vector<std::string> names;
    for (const auto& file : _files)
        names.push_back(file.Name);
    // The function downloads the whole bundle of an address. It captures this object, which must
    // therefore live as long as the function can be called.
    BundleAssets::AddTo(catalog, Folder(), names,
                        [this](std::string address) { return DownloadDependencies({address}).Completion; });
    // Must come after the list of files is final, because bundles that aren't in it are deleted.
    CleanBundleCache();
}

void PublishedContent::ReadKeptCatalog() {
    try {
        const std::string text = ReadIfThere(Folder() / PublishedCatalog::FileName());
        // The signature is checked again, since the file may have changed on the device. The list
        // is replaced only if reading succeeds.
        if (!text.empty()) _files = PublishedCatalog::Read(text, _signer).Files;
    } catch (const std::exception& error) {
        LogFault(error);
    }
}

// Files

Kiln::Task<std::uint64_t> PublishedContent::GetDownloadSizeAsync(std::vector<std::string> addresses) {
    std::uint64_t size = 0;
    for (const auto& file : MissingFor(addresses))
        size += file.Bytes;
    return Kiln::Finished(size);
}

ContentDownload PublishedContent::DownloadDependencies(std::vector<std::string> addresses) {
    Kiln::Property<DownloadStatus> status;
    return {status, DownloadAsync(MissingFor(addresses), status)};
}

std::vector<PublishedFile> PublishedContent::MissingFor(const std::vector<std::string>& addresses) {
    // A set, so that several addresses of one bundle list its files only once.
    std::set<std::string> keys;
    for (const auto& address : addresses)
        keys.insert(BundleAssets::KeyOf(address));
    std::vector<PublishedFile> missing;
    for (const auto& file : _files)
        if (keys.contains(BundleAssets::KeyOf(file.Name)) && !IsHere(file)) missing.push_back(file);
    return missing;
}

// Reads the whole file, because a power cut may have damaged it. An undamaged file is read only once.
bool PublishedContent::IsHere(const PublishedFile& file) {
    if (_verifiedFiles.contains(file.Name)) return true;
    const bool isHere = file.IsWhole(ReadIfThere(Folder() / file.Name));
    if (isHere) _verifiedFiles.insert(file.Name);
    return isHere;
}

Kiln::Task<> PublishedContent::DownloadAsync(std::vector<PublishedFile> files,
                                             Kiln::Property<DownloadStatus> status) {
    DownloadStatus progress;
    std::vector<Kiln::Task<>> downloads;
    for (const auto& file : files) {
        progress.TotalBytes += file.Bytes;
        // All downloads are started before the first wait, so they overlap, and the total is known
        // before any progress is reported.
        downloads.push_back(DownloadFile(file));
    }
    status.Set(progress);

    std::exception_ptr error;
    for (std::size_t i = 0; i < files.size(); ++i) {
        co_await downloads[i].Completion();
        // A failure doesn't stop the loop. The other files are still awaited and stored, so a new
        // attempt only has to fetch what is missing. If several fail, the last error in the list's
        // order is raised at the end.
        if (downloads[i].HasFailed()) {
            error = downloads[i].Error();
            continue;
        }
        // Files count as a whole and in list order. With files of 100 and 300 bytes the status
        // goes from 0 to 100 to 400 of 400. If the second one finishes first, the status stays at
        // 0 until the first is done.
        progress.DownloadedBytes += files[i].Bytes;
        status.Set(progress);
    }
    if (error) std::rethrow_exception(error);
}

Kiln::Task<> PublishedContent::DownloadFile(const PublishedFile& file) {
    const auto running = _downloads.find(file.Name);
    // Only a running download is shared. One that has ended is replaced by a new request, so a
    // failed file can be tried again.
    if (running != _downloads.end() && !running->second.IsDone()) return running->second;
    return _downloads.insert_or_assign(file.Name, DownloadFileNow(file)).first->second;
}

// Takes the file by value, because a reference might not outlive the wait for the answer.
Kiln::Task<> PublishedContent::DownloadFileNow(PublishedFile file) {
    const std::string content = co_await GetAsync(file.Name);
    if (!file.IsWhole(content))
        throw Kiln::FormatError(file.Name + " doesn't match its checksum in the catalog.");
    // If a power cut damages the file, IsHere notices at the next start, when no file counts as
    // verified yet.
    Kiln::WriteFileQuickly(Folder() / file.Name, content);
    _verifiedFiles.insert(file.Name);
}

Kiln::Task<std::string> PublishedContent::GetAsync(std::string name) {
    // The name is split so that its slashes stay separators and only the parts between them are
    // escaped.
    auto parts = Kiln::Split(name, '/');
    std::ranges::transform(parts, parts.begin(), Kiln::EscapeForUrl);
    const std::string url = _address + Kiln::Join(parts, "/");
    const Kiln::TaskSource<std::string> answer;
    // The callback may run after this method has returned, so it holds copies of the task source
    // and the address.
    _http.Send({.url = url, .timeout = std::chrono::seconds(FileTimeout)},
               [answer, url](const Kiln::HttpResponse& response) {
                   if (response.status == 200) {
                       answer.Set(response.body);
                       return;
                   }
                   // Status 0 means that there was no HTTP answer, so the client's own error text
                   // is used. A missing file gives "status 404".
                   const std::string reason = response.status == 0
                                                  ? response.errorText
                                                  : "status " + std::to_string(response.status);
                   answer.Fail(std::make_exception_ptr(Kiln::IOError(url + ": " + reason)));
               });
    return answer.Task();
}

void PublishedContent::CleanBundleCache() {
    // Only the top level of the folder is compared, so a bundle is kept or deleted as a whole. A
    // catalog of another version, such as "catalog_1.1.json" in version 1.2, is deleted too.
    std::set<std::string> named{PublishedCatalog::FileName()};
    for (const auto& file : _files)
        named.insert(BundleAssets::KeyOf(file.Name));
    std::error_code error; // ignored: remaining files do no harm
    for (const auto& entry : fs::directory_iterator(Folder(), error))
        if (!named.contains(entry.path().filename())) fs::remove_all(entry.path(), error);
}

} // namespace Quorvel
