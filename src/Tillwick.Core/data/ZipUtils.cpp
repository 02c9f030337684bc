/*
 * Packs files into ZIP archives and unpacks an archive from memory, using libzip. Both forms of
 * CompressToZip collect names and paths, and Write makes the archive from them. ExtractZip checks
 * all names before ExtractEntry writes the first file. Errors of libzip are raised as IOError
 * through Fail, while those of std::filesystem reach the caller as they are.
 */
#include "Tillwick.Core/data/ZipUtils.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/FolderPath.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>

namespace Quorvel::ZipUtils {

namespace fs = std::filesystem;

namespace {

struct Discard {
    // Closes the archive without writing it, so an error on the way out of Write leaves no
    // half-made one.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Archive = std::unique_ptr<zip_t, Discard>;

[[noreturn]] void Fail(const std::string& what, const std::string& reason) {
    throw Kiln::IOError(what + ": " + reason);
}

[[noreturn]] void Fail(const std::string& what, zip_t* archive) { Fail(what, zip_strerror(archive)); }

// Writes a new archive from pairs of a name in the archive and a file's path. A name that ends in "/" makes a
// folder.
void Write(const std::string& archivePath, const std::vector<std::pair<std::string, fs::path>>& entries) {
    // ZIP_EXCL refuses an existing file, so the old archive must go first. It is also gone if a
    // later step fails.
    fs::remove(archivePath);
    int code = 0;
    Archive archive(zip_open(archivePath.c_str(), ZIP_CREATE | ZIP_EXCL, &code));
    if (!archive) Fail(archivePath, "the archive could not be made");
    for (const auto& [name, path] : entries) {
        if (name.ends_with('/')) {
            if (zip_dir_add(archive.get(), name.c_str(), ZIP_FL_ENC_UTF_8) < 0)
                Fail(archivePath, archive.get());
            continue;
        }
        // From the first byte (0) to the end of the file (-1).
        zip_source_t* source = zip_source_file(archive.get(), path.c_str(), 0, -1);
        if (!source) Fail(archivePath, archive.get());
        // With ZIP_FL_OVERWRITE, a later entry replaces an earlier one of the same name. This
        // happens when listed files from different folders share a name.
        if (zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8 | ZIP_FL_OVERWRITE) < 0) {
            // The archive takes over the source only if adding it succeeds. Until then it must be
            // freed here.
            zip_source_free(source);
            Fail(archivePath, archive.get());
        }
    }
    // Only this call reads the files and writes the archive, which has another name until it is complete.
    if (zip_close(archive.get()) < 0) Fail(archivePath, archive.get());
    // A successful zip_close has already freed the archive, so Discard must not touch it again.
    // After a failure it still exists, and Fail can read its error.
    archive.release();
}

void ExtractEntry(zip_t* archive, zip_uint64_t index, const std::string& name, const fs::path& destination) {
    const fs::path path = destination / name;
    // An archive may have "a/b.txt" without an entry for "a/", so the folder is made for files
    // too.
    fs::create_directories(path.parent_path());
    if (!path.has_filename()) return; // a folder, whose name ends in "/"

    const std::unique_ptr<zip_file_t, Discard> entry(zip_fopen_index(archive, index, 0));
    if (!entry) Fail(name, archive);
    std::ofstream file(path, std::ios::binary | std::ios::trunc);
    std::vector<char> buffer(64 * 1024);
    zip_int64_t size = 0;
    while ((size = zip_fread(entry.get(), buffer.data(), buffer.size())) > 0)
        file.write(buffer.data(), size);
    // The loop ends with 0 at the end of the entry and with a negative number on an error, so the
    // two are told apart here.
    if (size < 0) Fail(name, zip_file_strerror(entry.get()));
    file.close();
    if (!file) Fail(name, "the file could not be written");
}

} // namespace

void CompressToZip(const std::string& sourceFolder, const std::string& archivePath) {
    std::vector<std::pair<std::string, fs::path>> entries;
    for (const auto& entry : fs::recursive_directory_iterator(sourceFolder)) {
        // ZIP names use "/" on every platform, which generic_string provides.
        const std::string name = entry.path().lexically_relative(sourceFolder).generic_string();
        if (entry.is_regular_file())
            entries.emplace_back(name, entry.path());
        else if (entry.is_directory() && fs::is_empty(entry.path()))
            entries.emplace_back(name + "/", entry.path());
    }
    // The iterator's order is unspecified. Sorting gives the same order of entries for the same
    // files.
    std::ranges::sort(entries);
    Write(archivePath, entries);
}

void CompressToZip(const std::string& sourceFolder, const std::vector<std::string>& fileNames,
                   const std::string& archivePath) {
    std::vector<std::pair<std::string, fs::path>> entries;
    for (const auto& fileName : fileNames) {
        const fs::path path = fs::path(sourceFolder) / fileName;
        // Names without a regular file are left out silently. The entry keeps only the last part
        // of the path, so "a/b.txt" becomes "b.txt".
        if (fs::is_regular_file(path)) entries.emplace_back(path.filename().string(), path);
    }
    Write(archivePath, entries);
}

void ExtractZip(std::string_view bytes, const std::string& destination) {
    zip_error_t error;
    zip_error_init(&error);
    // The 0 means that libzip neither copies nor frees the bytes, so they must stay valid until
    // the archive is closed.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    const Archive archive(source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error)
                                 : nullptr);
    if (!archive) {
        // Copied first, because the text belongs to the error that the next line clears. The
        // source is still ours, since opening failed.
        const std::string reason = zip_error_strerror(&error);
        zip_error_fini(&error);
        zip_source_free(source);
        Fail("The archive can't be read", reason);
    }

    std::vector<std::string> names;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        const char* name = zip_get_name(archive.get(), static_cast<zip_uint64_t>(i), ZIP_FL_ENC_GUESS);
        if (!name) Fail("The archive can't be read", archive.get());
        // One name such as "../x" rejects the whole archive before anything is written.
        if (!StaysInside(name)) Fail(name, "the entry lies outside the destination");
        names.emplace_back(name);
    }
    // A name's place in the list is also its index in the archive. If an entry fails, the files
    // before it stay in the destination.
    for (std::size_t i = 0; i < names.size(); ++i)
        ExtractEntry(archive.get(), i, names[i], destination);
}

} // namespace Quorvel::ZipUtils
