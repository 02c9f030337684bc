/*
 * Checks content that is downloaded: the signed catalog, the files it names, and what stays on the
 * device between starts. Publish writes files and a catalog to the server's folder, Start makes a
 * new PublishedContent over the same device folder, as a restart of the game would, and Load
 * downloads the Spring bundle. The server runs inside the test, on its clock, and can be switched
 * off or told to misbehave. Frames must run for downloads to arrive, since the HTTP client is
 * polled at the start of each.
 */
#include "ORBSDK.ContentManagement/catalog/published/PublishedContent.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/http/HttpClient.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "Quorvel.Kestrun/local/Transport.h"
#include "Tillwick.Core/data/Sha256.h"

#include <filesystem>

namespace Quorvel {

// A game that can start repeatedly, and the server inside it.
class PublishedContentTest : public Kiln::EngineTest {
protected:
    PublishedContentTest() {
        facts.assetsPath = folder.Path() + "/assets";
        facts.dataPath = folder.Path() + "/data";
        engine.AtFrameBegin([this] { http.Poll(); });
        Publish({{"Spring/SpringManifest.yaml", "# Flowers"}, {"Spring/Atlases/Flowers/Rose.png", "a rose"}});
    }
    ~PublishedContentTest() override { facts = before; }

    static std::string OnServer(const std::string& name) {
        return Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/bundles/" + name;
    }
    static std::string OnDevice(const std::string& name) {
        return Kiln::ApplicationFacts::Current().dataPath + "/content/" + name;
    }
    // Puts these files on the server, and a catalog that names no others.
    static void Publish(const std::map<std::string, std::string>& files, const std::string& key = "ours") {
        PublishedCatalog catalog;
        for (const auto& [name, content] : files) {
            Kiln::WriteFileWhole(OnServer(name), content);
            catalog.Files.push_back(PublishedFile::Of(name, content));
        }
        const auto text = catalog.Write(MessageSigner(key));
        Kiln::WriteFileWhole(OnServer("catalog_1.0.json"), text);
        Kiln::WriteFileWhole(OnServer("catalog_1.0.hash"), Sha256(text));
    }

    // Starts the game. Returns the addresses of its assets.
    std::vector<std::string> Start() {
        content = std::make_shared<PublishedContent>(http, "https://backend.invalid/bundles/",
                                                     MessageSigner("ours"));
        content->Initialize();
        AssetCatalog catalog;
        const auto reading = content->ReadCatalogAsync(catalog);
        // Just past the timeout, so that even a server that never answers has been given up.
        Play(PublishedContent::CatalogTimeout + 0.1);
        EXPECT_TRUE(reading.IsDone());
        std::vector<std::string> addresses;
        for (const auto& location : catalog.Locations())
            addresses.push_back(location.Address);
        return addresses;
    }
    // Returns whether the bundle was downloaded.
    bool Load() {
        const auto download = content->DownloadDependencies(manifest).Completion;
        Play(PublishedContent::FileTimeout + 1);
        EXPECT_TRUE(download.IsDone());
        return !download.HasFailed();
    }
    std::uint64_t MissingBytes() { return content->GetDownloadSizeAsync(manifest).Get(); }

    const std::vector<std::string> manifest{"Spring/SpringManifest.yaml"};
    const std::vector<std::string> spring{"Spring/SpringManifest.yaml", "Spring/Atlases/Flowers"};
    const std::vector<std::string> nothing;
    Kiln::ApplicationFacts& facts = Kiln::ApplicationFacts::Current();
    const Kiln::ApplicationFacts before = facts;
    const Kiln::TemporaryFolder folder{"/dev/shm"};
    const Kiln::LogSink log;
    Kestrun::Local::Transport network{folder.Path() + "/backend", time.Source()};
    Kiln::HttpClient http{network};
    std::shared_ptr<PublishedContent> content;
};

TEST_F(PublishedContentTest, ABundleIsFetchedWholeAndStaysUntilItIsWithdrawn) {
    EXPECT_EQ(Start(), spring);
    // "# Flowers" has 9 bytes and "a rose" has 6.
    EXPECT_EQ(MissingBytes(), 15U);
    const auto download = content->DownloadDependencies(manifest);
    EXPECT_EQ(download.Status.Value().TotalBytes, 15U);
    EXPECT_EQ(download.Status.Value().Percent(), 0);
    Play(0.1);
    // Percent goes from 0 to 1, not to 100.
    EXPECT_EQ(download.Status.Value().Percent(), 1);
    EXPECT_EQ(MissingBytes(), 0U);
    EXPECT_EQ(Kiln::ReadFile(OnDevice("Spring/Atlases/Flowers/Rose.png")), "a rose");

    network.IsOff = true;
    EXPECT_EQ(Start(), spring);
    EXPECT_TRUE(Load());
    Kiln::WriteFileWhole(OnDevice("Spring/Atlases/Flowers/Rose.png"), ""); // as after a power cut
    Start();
    // Only the emptied file counts, with its 6 bytes; the manifest's 9 are still there.
    EXPECT_EQ(MissingBytes(), 6U);
    EXPECT_FALSE(Load());

    network.IsOff = false;
    EXPECT_TRUE(Load());
    for (const char* file : {"Spring/Atlases/Flowers/Rose.png", "catalog_1.0.json"}) {
        std::filesystem::remove(OnDevice(file));
        // The link points to itself, so opening it fails although the name is taken. Neither a
        // bundle's file nor the saved catalog may stop the game in this state.
        std::filesystem::create_symlink(OnDevice(file), OnDevice(file)); // can't be read
        EXPECT_EQ(Start(), spring) << file;
        EXPECT_TRUE(Load()) << file;
    }
    EXPECT_EQ(Kiln::ReadFile(OnDevice("Spring/Atlases/Flowers/Rose.png")), "a rose");

    // A valid catalog without files withdraws Spring, and the next start deletes it from the
    // device.
    Publish({});
    EXPECT_EQ(Start(), nothing);
    EXPECT_FALSE(std::filesystem::exists(OnDevice("Spring")));
}

TEST_F(PublishedContentTest, FailuresKeepTheLastCatalogAndLeaveNoPartialBundle) {
    EXPECT_EQ(Start(), spring);
    // Not seen while the server misbehaves: each start falls back to the catalog saved by the
    // first one. Spring's files are still on the server, but their download fails too.
    Publish({{"Summer/SummerManifest.yaml", ""}});
    for (const char* trouble : {"cut", "garbage", "silent", "slow 30", "status 500"}) {
        network.Server.Tell(trouble);
        EXPECT_EQ(Start(), spring) << trouble;
        EXPECT_FALSE(Load()) << trouble;
        EXPECT_FALSE(std::filesystem::exists(OnDevice("Spring"))) << trouble;
    }
    // A catalog that arrives too late for this start is used at the next one.
    network.Server.Tell("slow 2");
    EXPECT_EQ(Start(), spring);
    // Gives the late catalog time to arrive, while the content object that asked for it still
    // exists.
    Play(4);
    // With a server that doesn't answer, Summer can only come from the saved catalog.
    network.Server.Tell("silent");
    EXPECT_EQ(Start(), std::vector<std::string>{"Summer/SummerManifest.yaml"});
}

TEST_F(PublishedContentTest, OnlySignedFilesInTheirFolderAreUsed) {
    // As long as "a rose", 6 bytes, so the size can't give it away; the content itself has to be
    // checked against the catalog.
    Kiln::WriteFileWhole(OnServer("Spring/Atlases/Flowers/Rose.png"), "a weed");
    EXPECT_EQ(Start(), spring);
    EXPECT_FALSE(Load());
    EXPECT_FALSE(std::filesystem::exists(OnDevice("Spring/Atlases")));

    Publish({{"Summer/SummerManifest.yaml", ""}}, "somebody else's");
    EXPECT_EQ(Start(), spring);
    // The signature is right here, but the path climbs out of Summer, so the catalog isn't used.
    Publish({{"Summer/../../SummerManifest.yaml", ""}});
    EXPECT_EQ(Start(), spring);

    // Bundles that ship with the game stay as they are.
    Kiln::WriteFileWhole(facts.assetsPath + "/bundles/Summer/SummerManifest.yaml", "");
    Publish({{"Summer/SummerManifest.yaml", "new"}, {"Summer/Prefabs/Popup.yaml", ""}});
    // The published Popup isn't added to the shipped bundle, and Spring is gone since this catalog
    // no longer names it.
    EXPECT_EQ(Start(), std::vector<std::string>{"Summer/SummerManifest.yaml"});
}

} // namespace Quorvel
