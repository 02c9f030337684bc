/*
 * Checks when pools let go of assets: by key, all at once, or when they're unused. The fixture
 * puts handles into pools and keeps only weak pointers itself, so an asset lives as long as some
 * pool or test still holds a handle to it. Tests compare the surviving names and the keys that the
 * release event reported.
 */
#include "ORBSDK.ContentManagement/assets/ResourcesRuntimeService.h"

#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"

#include <gtest/gtest.h>

namespace Quorvel {

class ResourcesRuntimeServiceTest : public testing::Test {
protected:
    // Adds a handle of the asset to a pool. Makes the asset if it doesn't exist.
    AssetHandle Add(const std::string& name, const std::string& pool) {
        auto asset = assets[name].lock();
        if (!asset) assets[name] = asset = std::make_shared<DistributionContentManifest>();
        auto handle = std::make_shared<const AssetHold>(asset);
        pools.AssociateHandle(handle, pool);
        return handle;
    }
    // The assets that are in memory.
    std::string Living() const {
        std::string names;
        for (const auto& [name, asset] : assets)
            if (!asset.expired()) names += name;
        return names;
    }
    std::string TakeReleased() { return std::exchange(released, ""); }

    ResourcesRuntimeService pools;
    std::map<std::string, std::weak_ptr<Kiln::Destroyable>> assets;
    std::string released;
    // Declared last, so it's destroyed before the pools and before the string its callback writes
    // to.
    const Kiln::Subscription subscription =
        pools.PoolReleased().Subscribe([this](const std::string& key) { released += key + " "; });
};

TEST_F(ResourcesRuntimeServiceTest, AnAssetIsFreedWithTheLastPoolThatHoldsIt) {
    Add("a", "one");
    Add("b", "one");
    Add("b", "two");
    Add("c", ResourcesRuntimeService::ProtectedContainerKey);
    pools.Release("one");
    EXPECT_EQ(Living(), "bc");
    EXPECT_FALSE(pools.Exists("one"));
    pools.Release("unknown");
    EXPECT_EQ(TakeReleased(), "one ");
    // ReleaseAll spares the protected pool, so c survives until that pool is released by its own
    // key.
    pools.ReleaseAll();
    EXPECT_EQ(Living(), "c");
    pools.Release(ResourcesRuntimeService::ProtectedContainerKey);
    EXPECT_EQ(Living(), "");
}

TEST_F(ResourcesRuntimeServiceTest, ReleaseUnusedKeepsTheActivePool) {
    Add("a", "old");
    Add("b", "old");
    {
        const auto early = pools.TempSwapTo(ResourcesRuntimeService::EarlyContentContainerKey);
        Add("b", pools.ActivePoolKey());
        Add("c", ResourcesRuntimeService::UniformContainerKey);
        pools.ReleaseUnused();
        EXPECT_EQ(Living(), "bc");
        // The swap made the early pool active, so "none", the one active before, counts as unused
        // and goes too.
        EXPECT_EQ(TakeReleased(), "none old ");
    }
    EXPECT_EQ(pools.ActivePoolKey(), "none");
    pools.SetActivePool(ResourcesRuntimeService::UniformContainerKey);
    pools.ReleaseUnused();
    // b is now held by the early pool alone, which survives though it's no longer active.
    EXPECT_EQ(Living(), "bc");
}

TEST_F(ResourcesRuntimeServiceTest, PoolsCanBeMerged) {
    const auto handle = Add("a", "from");
    // Merging into a pool that doesn't exist changes nothing; the source keeps its handles.
    pools.MergeTo("from", "nowhere");
    EXPECT_TRUE(pools.Holds(handle, "from"));
    pools.CreatePoolIfNotExists("to");
    pools.MergeTo("from", "to");
    EXPECT_TRUE(pools.Holds(handle, "to"));
    EXPECT_FALSE(pools.Exists("from"));
    EXPECT_TRUE(pools.Forget(handle, "to"));
    EXPECT_FALSE(pools.Forget(handle, "to"));
}

} // namespace Quorvel
