/*
 * Exercises what the program keeps on disk: whole files, preferences, folder locks and settings.
 * The tests share a temporary folder, a path inside it and a sink for the log. Files are written
 * under a temporary name beside the target, so several tests look at that name, and some provoke
 * real failures of the system to see that old content survives and the message names the cause.
 */
#include "Kiln/base/Files.h"

#include "Kiln/base/FolderLock.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"

#include <csignal>
#include <gtest/gtest.h>
#include <limits>
#include <sys/resource.h>

using namespace Kiln;

namespace {

class FilesTest : public testing::Test {
protected:
    TemporaryFolder folder;
    // The folder "new" doesn't exist yet, so the first write must create it. The path is built
    // from the member above, which must stay declared before it.
    std::string path = folder.Path() + "/new/file.txt";
    LogSink log;
};

// Gives the type and message of an error as one text, so that a test can compare both at once.
// Exceptions of other types pass through and fail the test.
template <class F> std::string ErrorOf(F function) {
    try {
        function();
    } catch (const Error& error) {
        return ErrorTypeName(error) + ": " + error.what();
    }
    return "no error";
}

} // namespace

TEST_F(FilesTest, AFileIsReplacedWhole) {
    WriteFileWhole(path, "old");
    const std::string big(200'000, 'x');
    WriteFileWhole(path, big);
    EXPECT_EQ(ReadFile(path), big);
    // The temporary file must be gone once the new content is in place.
    EXPECT_FALSE(std::filesystem::exists(path + ".tmp"));
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldFileAndSaysWhy) {
    WriteFileWhole(path, "old");
    // Simulates a disk that fails half-way, by limiting the size of files.
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // By default this signal would end the test program. Ignored, it lets the write fail with an
    // error code instead.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    // Lowers the soft limit and keeps the hard one, so that the old limit can be restored.
    const rlimit small{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    const auto error = ErrorOf([&] { WriteFileWhole(path, std::string(5000, 'x')); });
    // Restored before the checks, because the limit applies to the whole process, including a
    // report that it may write.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(error, "IOError: " + path + ".tmp: File too large");
    EXPECT_EQ(ReadFile(path), "old");
    EXPECT_FALSE(std::filesystem::exists(path + ".tmp"));
    EXPECT_EQ(ErrorOf([&] { ReadFile(path + "x"); }), "IOError: " + path + "x: No such file or directory");
    EXPECT_EQ(ErrorOf([&] { WriteFileWhole(path + "/x", ""); }), "IOError: " + path + ": Not a directory");
}

TEST_F(FilesTest, AFullDiskHasItsOwnErrorType) {
    // The write goes to the temporary name first. This link leads it to a device that reports a
    // full disk on writing.
    std::filesystem::create_symlink("/dev/full", folder.Path() + "/full.tmp");
    EXPECT_THROW(WriteFileWhole(folder.Path() + "/full", "x"), DiskFullError);
}

TEST_F(FilesTest, PreferencesOutliveTheGame) {
    // Serves as key and value. It holds quotes, an equals sign, a line break and a backslash
    // before an n, which mustn't come back as a line break.
    const std::string text = "a \"quoted\" = \\n\r\nsecond line";
    {
        PreferencesStore store(path);
        store.SetInt("number", -5);
        store.SetFloat("whole", 3);
        store.SetFloat("third", 1.0F / 3);
        store.SetFloat("endless", std::numeric_limits<float>::infinity());
        store.SetString(text, text);
        store.SetString("gone", "x");
        store.DeleteKey("gone");
        store.Save();
    }
    PreferencesStore store(path);
    EXPECT_EQ(store.GetInt("number"), -5);
    EXPECT_EQ(store.GetFloat("whole"), 3);
    EXPECT_EQ(store.GetFloat("third"), 1.0F / 3);
    EXPECT_EQ(store.GetFloat("endless"), std::numeric_limits<float>::infinity());
    EXPECT_EQ(store.GetString(text), text);
    // The key exists but holds a number, so reading it as text gives the default.
    EXPECT_EQ(store.GetString("number", "no text"), "no text");
    EXPECT_FALSE(store.HasKey("gone"));
    EXPECT_TRUE(log.Entries().empty());

    store.DeleteAll();
    store.Save();
    EXPECT_FALSE(PreferencesStore(path).HasKey("number"));
}

TEST_F(FilesTest, DamagedPreferencesAreSetAside) {
    for (const auto* line : {"\"key\" 1", "\"key", "\"key\" = \"text", "\"key\" = \"text\\", "key = 1",
                             "\"key\" =", "\"key\" = \"a\"b", "\"key\" = word"}) {
        const auto content = std::string("\"good\" = 1\n") + line;
        WriteFileWhole(path, content);
        LogSink damage;
        PreferencesStore store(path);
        EXPECT_FALSE(store.HasKey("good")) << line;
        EXPECT_TRUE(damage.Has(LogLevel::Error, path + " was set aside as " + path + ".damaged. Line 2: "))
            << line;
        EXPECT_EQ(ReadFile(path + ".damaged"), content);
        EXPECT_FALSE(std::filesystem::exists(path));
        // Clears the way for the next case, which sets its file aside under the same name.
        std::filesystem::remove(path + ".damaged");
    }
}

TEST_F(FilesTest, AFolderCanBeLockedOnlyOnceAtATime) {
    const auto data = folder.Path() + "/new";
    {
        const FolderLock first(data);
        EXPECT_TRUE(first.IsHeld());
        EXPECT_FALSE(FolderLock(data).IsHeld());
        // Tried twice, because the failed attempt mustn't release the lock that the first object
        // holds.
        EXPECT_FALSE(FolderLock(data).IsHeld());
    }
    EXPECT_TRUE(FolderLock(data).IsHeld());
}

TEST_F(FilesTest, SettingsAreFoundByName) {
    // A value starts after the first equals sign, so later ones and a # belong to it. Spaces
    // around name and value are dropped, as is the carriage return.
    WriteFileWhole(path, "# comment\r\n\r\n Host = example.org:80/a=b#c \nEmpty =\nhidden-value\n");
    Settings settings(path);
    EXPECT_EQ(settings.Text("Host"), "example.org:80/a=b#c");
    EXPECT_EQ(settings.Text("Empty"), "");
    EXPECT_EQ(settings.Text("Key", "none"), "none");
    EXPECT_EQ(ErrorOf([&] { settings.Text("Key"); }),
              "KeyError: The setting \"Key\" is missing in " + path + ".");
    ASSERT_EQ(log.Entries().size(), 1U);
    // The message gives the number of the line but not its text.
    EXPECT_EQ(log.Entries()[0].text, path + ", line 5: not \"Name = value\".");

    settings.Set("Key", "given");
    EXPECT_EQ(settings.Text("Key"), "given");
    // An environment variable takes precedence even over a value that was set in the program.
    setenv("Key", "from outside", 1);
    EXPECT_EQ(settings.Text("Key"), "from outside");
    unsetenv("Key");
}
