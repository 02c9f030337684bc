/*
 * Packs a small folder tree into an archive and unpacks it again, both intact and after tampering
 * with the bytes. Each test gets a fresh temporary folder with the sources in "in", and unpacks to
 * "out", which doesn't exist at first. Bad archives and unwritable targets must end in an IOError.
 */
#include "Tillwick.Core/data/ZipUtils.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace Quorvel;
namespace fs = std::filesystem;

namespace {

class ZipUtilsTest : public testing::Test {
protected:
    void SetUp() override {
        Kiln::WriteFileWhole(folder + "/in/a.txt", "first");
        Kiln::WriteFileWhole(folder + "/in/sub/b.txt", std::string(100000, 'b'));
        fs::create_directories(folder + "/in/empty");
    }

    // Must stay the first member: folder refers to its path, and archive is built from folder.
    const Kiln::TemporaryFolder temporary;
    const std::string& folder = temporary.Path();
    const std::string archive = folder + "/x.zip";
};

} // namespace

TEST_F(ZipUtilsTest, UnpacksWhatItPacked) {
    ZipUtils::CompressToZip(folder + "/in", archive);
    // The old content is longer than "first", so a file overwritten without being cut would keep a
    // tail.
    Kiln::WriteFileWhole(folder + "/out/a.txt", "something older and longer");
    ZipUtils::ExtractZip(Kiln::ReadFile(archive), folder + "/out");
    EXPECT_EQ(Kiln::ReadFile(folder + "/out/a.txt"), "first");
    EXPECT_EQ(Kiln::ReadFile(folder + "/out/sub/b.txt"), std::string(100000, 'b'));
    EXPECT_TRUE(fs::is_directory(folder + "/out/empty"));
}

TEST_F(ZipUtilsTest, PacksTheNamedFilesThatExist) {
    // The missing name is skipped, and "sub/b.txt" is unpacked without its folder.
    ZipUtils::CompressToZip(folder + "/in", {"missing", "sub/b.txt"}, archive);
    ZipUtils::ExtractZip(Kiln::ReadFile(archive), folder + "/out");
    EXPECT_TRUE(fs::exists(folder + "/out/b.txt"));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + "/out"), {}), 1);
    EXPECT_THROW(ZipUtils::CompressToZip(folder + "/in", {"a.txt"}, folder + "/none/x.zip"), Kiln::IOError);
}

TEST_F(ZipUtilsTest, RefusesEntriesOutsideTheDestination) {
    ZipUtils::CompressToZip(folder + "/in", {"a.txt"}, archive);
    const std::string good = Kiln::ReadFile(archive);
    for (const std::string name : {"../ab", "/abcd", "a/../", "..\\ab"}) { // as long as "a.txt"
        std::string bytes = good;
        // The name occurs more than once in the archive, so each occurrence is replaced. Equal
        // length keeps the stored sizes and offsets valid, so the name is the sole reason to
        // refuse.
        for (auto at = bytes.find("a.txt"); at != bytes.npos; at = bytes.find("a.txt", at + 1))
            bytes.replace(at, 5, name);
        EXPECT_THROW(ZipUtils::ExtractZip(bytes, folder + "/out"), Kiln::IOError) << name;
    }
    EXPECT_FALSE(fs::exists(folder + "/out"));
}

TEST_F(ZipUtilsTest, ReportsDamagedArchives) {
    ZipUtils::CompressToZip(folder + "/in", archive);
    std::string bytes = Kiln::ReadFile(archive);
    EXPECT_THROW(ZipUtils::ExtractZip(bytes.substr(0, bytes.size() / 2), folder + "/out"), Kiln::IOError);
    bytes[bytes.find("first")] = 'F'; // the checksum no longer fits
    EXPECT_THROW(ZipUtils::ExtractZip(bytes, folder + "/out"), Kiln::IOError);
}
