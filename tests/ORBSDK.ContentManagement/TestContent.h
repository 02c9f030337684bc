/*
 * Gives tests the content services with a source that needs no files. TestContent remembers what
 * was added and enters it into the catalog when that is read; each entry then makes its asset on
 * request and notes it, so a test can count what was made and what still lives. ContentTest binds
 * this source in a container. Content has to be added before Run, which has the catalog read.
 */
#pragma once

#include "Kiln/TestEngine.h"
#include "Kiln/container/Container.h"
#include "ORBSDK.ContentManagement/ContentManagementInstaller.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"
#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/catalog/IContentSource.h"

#include <set>

namespace Quorvel {

// Content without files, which counts its assets in memory.
class TestContent : public IContentSource {
public:
    // Adds a bundle with templates and atlases of these names.
    void AddBundle(const std::string& key, const std::vector<std::string>& entries,
                   const std::vector<std::string>& atlases = {}) {
        // The key appears twice: "Spring" gives Spring/SpringManifest.yaml, next to
        // Spring/Prefabs/Popup.yaml and Spring/Atlases/SpringArt.
        Add<DistributionContentManifest, SettingsAsset>(key + "/" + key + "Manifest.yaml",
                                                        AddressablesLabels::Manifests);
        for (const auto& name : entries)
            Add<Kiln::SceneObject>(key + "/Prefabs/" + name + ".yaml", AddressablesLabels::Prefabs, name);
        for (const auto& name : atlases)
            Add<Kiln::SpriteAtlas>(key + "/Atlases/" + name, AddressablesLabels::Atlases, name);
    }
    // T is the type that is made, Listed the one under which the catalog knows it, so a manifest
    // can be listed as plain settings.
    template <class T, class Listed = T, class... Arguments>
    void Add(const std::string& address, const std::string& label, const Arguments&... arguments) {
        // Copies the address, label and arguments, as the caller's are gone when the catalog is
        // read. It also keeps a pointer to this source, which must therefore stay in place.
        _locations.push_back([=, this](AssetCatalog& catalog) {
            catalog.Add<Listed>(address, label, [=, this]() -> std::shared_ptr<Listed> {
                // Looked up at each load, so a test can break an asset or mend it between two
                // loads.
                if (broken.contains(address)) throw Kiln::IOError(address + " is broken.");
                const auto asset = std::make_shared<T>(arguments...);
                ++made;
                // A weak reference, so that counting an asset doesn't keep it alive.
                _assets.emplace_back(asset);
                return asset;
            });
        });
    }

    // How many assets are in memory now.
    int Living() {
        // Drops the freed ones first. What is left is the count, while "made" keeps growing.
        std::erase_if(_assets, [](const auto& asset) { return asset.expired(); });
        return static_cast<int>(_assets.size());
    }

    Kiln::Task<> ReadCatalogAsync(AssetCatalog& catalog) override {
        ++reads;
        for (const auto& add : _locations)
            add(catalog);
        // The entries are in the catalog by now, but the task is done only when the test has set
        // "reading".
        return reading.Task();
    }
    // Takes the addresses by value, since the coroutine still needs them after the frame it waits.
    Kiln::Task<std::uint64_t> GetDownloadSizeAsync(std::vector<std::string> addresses) override {
        sizesAsked.push_back(addresses);
        co_await Kiln::Frames(1);
        if (isSilent) throw Kiln::IOError("no answer");
        std::uint64_t size = 0;
        for (const auto& address : addresses)
            size += missingBytes[address];
        co_return size;
    }
    ContentDownload DownloadDependencies(std::vector<std::string> addresses) override {
        // Notes the first address only, so the list must not be empty. The download ends when the
        // test sets its completion.
        downloads.push_back({addresses.front(), {}, {}});
        return {downloads.back().status, downloads.back().completion.Task()};
    }
    void CleanBundleCache() override {}

    struct Download {
        std::string address;
        Kiln::Property<DownloadStatus> status;
        Kiln::TaskSource<> completion;
    };
    std::vector<Download> downloads;
    std::map<std::string, std::uint64_t> missingBytes;
    std::vector<std::vector<std::string>> sizesAsked;
    std::set<std::string> broken;
    bool isSilent = false; // whether requests for download sizes fail
    int made = 0;
    int reads = 0;
    Kiln::TaskSource<> reading;

private:
    std::vector<std::function<void(AssetCatalog&)>> _locations;
    std::vector<std::weak_ptr<Kiln::Destroyable>> _assets;
};

// The content services in a container, with the test's own content.
class ContentTest : public Kiln::EngineTest {
protected:
    void Install(const std::vector<BundlePriorityRow>& priorities = {}) {
        services->Install(ContentManagementInstaller(BundlePrioritySettings(priorities)));
        services->BindInstance<TestContent, IContentSource>(content);
    }
    // Reads the catalog. Add all content before.
    void Run() {
        services->Start();
        // Comes before InitializeAsync, so that it doesn't have to wait for the reading.
        content.reading.Set();
        (void)Get<ContentCatalogService>().InitializeAsync();
    }
    void Start(const std::vector<BundlePriorityRow>& priorities = {}) {
        Install(priorities);
        Run();
    }
    template <class T> T& Get() { return services->Get<T>(); }
    // Runs frames until the task is done, and returns its result.
    template <class T> T ResultOf(const Kiln::Task<T>& task) {
        // The limit of 30 frames keeps a task that never ends from holding up the tests.
        for (int i = 0; i < 30 && !task.IsDone(); ++i)
            Frame();
        return task.Get();
    }

    // Declared before the services and so destroyed after them, because the entries in their
    // catalog point to it.
    TestContent content;
    const std::shared_ptr<Kiln::Container> services = Kiln::Container::Make();
};

} // namespace Quorvel
