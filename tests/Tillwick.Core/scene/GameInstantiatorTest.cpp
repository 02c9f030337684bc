/*
 * Creates copies of a small icon object through the instantiator, a container helper and a pool,
 * and checks what the copies are given. The icon records the injected reward and its position at
 * creation, which makes the order of these steps visible. Two further tests cover persistent
 * singletons and a provider that passes on the service of the current scene.
 */
#include "Tillwick.Core/scene/GameInstantiator.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Core/scene/DiContainerExt.h"
#include "Tillwick.Core/scene/PoolManager.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Core/scene/SingletonMonoPersistent.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

struct Reward {
    std::string name;
};

// Shows a reward and notes where it stood when it was created.
struct RewardIcon : Component {
    void Construct(Reward* shown) { reward = shown; }
    // Names the method through which the component receives its reward. The pointer may be null.
    static constexpr auto Injection = &RewardIcon::Construct;
    void OnCreated() override { createdAt = Object().transform.Position(); }
    Reward* reward = nullptr;
    Vector3 createdAt;
};

// Holds a mere reference, so something else must keep the reward alive.
struct Label {
    explicit Label(Reward& reward) : reward(reward) {}
    Reward& reward;
};

struct Music : SingletonMonoPersistent<Music> {};

class GameInstantiatorTest : public EngineTest {
protected:
    GameInstantiatorTest() { original.AddComponent<RewardIcon>(); }

    // Declared before the instantiator, which is constructed from it.
    std::shared_ptr<Container> container = Container::Make();
    GameInstantiator instantiator{*container};
    SceneObject& original = engine.world.Make("Icon");
};

} // namespace

TEST_F(GameInstantiatorTest, PlacesACopyAfterItsCreation) {
    const auto& copy = instantiator.Instantiate(original, {3, 4, 0}, 90);
    EXPECT_EQ(copy.transform.Position(), (Vector3{3, 4, 0}));
    EXPECT_FLOAT_EQ(copy.transform.Rotation(), 90);
    // The copy was still at the origin in OnCreated: position and rotation are set afterwards, so
    // a component can't rely on them there.
    EXPECT_EQ(copy.Get<RewardIcon>()->createdAt, Vector3());
    try {
        instantiator.Instantiate("Icons/Gem");
        FAIL();
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "Trying to instantiate: Icons/Gem, but it was not found.");
    }
}

TEST_F(GameInstantiatorTest, GivesTheCopyTheObjectThatItShows) {
    const auto gems = std::make_shared<Reward>("gems");
    Reward coins{"coins"};
    const auto& first = instantiator.InstantiateWithObjectContext(original, gems);
    // The reward is passed by reference, and the copy's own container hands out that very object,
    // not a duplicate. The caller must keep it alive.
    const auto& second = DiContainerExt::InstantiateWithObjectContext(*container, original, coins);
    // An empty pointer is accepted, and the icon receives null.
    const auto& third = instantiator.InstantiateWithObjectContext(original, std::shared_ptr<Reward>());
    EXPECT_EQ(first.Get<RewardIcon>()->reward, gems.get());
    EXPECT_EQ(first.Get<SubContainerContext>(), nullptr);
    EXPECT_EQ(&second.Get<SubContainerContext>()->Container()->Get<Reward>(), &coins);
    EXPECT_EQ(third.Get<RewardIcon>()->reward, nullptr);

    // The container of a plain object lives as long as the object.
    const auto label = DiContainerExt::InstantiateWithSubContext<Label>(
        *container, [](Container& child) { child.BindInstance(std::make_shared<Reward>("seeds")); });
    EXPECT_EQ(label->reward.name, "seeds");
}

TEST_F(GameInstantiatorTest, APoolHandsOutItsFreeCopies) {
    auto& pool = engine.world.Make("Pool").AddComponent<PoolManager>();
    // The instantiator, the prefab and the size have to be set before Init, which creates the
    // first copies.
    pool.instantiator = &instantiator;
    pool.Prefab = original;
    pool.initialSize = 2;
    pool.Init();
    auto* first = pool.GetPooledObject();
    // Copies are handed out inactive. Activating one is what marks it as taken, and deactivating
    // it makes it free again.
    EXPECT_FALSE(first->IsSetActive());
    first->SetActive(true);
    auto* second = pool.GetPooledComponent<RewardIcon>();
    second->Object().SetActive(true);
    EXPECT_NE(&second->Object(), first);
    // Both copies are active and growth is off, so there is nothing to hand out.
    EXPECT_EQ(pool.GetPooledComponent<RewardIcon>(), nullptr);
    first->SetActive(false);
    EXPECT_EQ(pool.GetPooledObject(), first);
    first->SetActive(true);
    pool.AllowGrowth = true;
    EXPECT_NE(pool.GetPooledObject(), nullptr);
}

TEST_F(GameInstantiatorTest, ASecondSingletonIsDestroyed) {
    auto& first = engine.world.Make("Music");
    first.AddComponent<Music>();
    const Ref<SceneObject> second(engine.world.Make("Second"));
    // Destroys its object at once, because a Music already exists; the Ref shows this by becoming
    // empty.
    second->AddComponent<Music>();
    EXPECT_FALSE(second);
    // The first object survives the clearing of the scene and remains the instance.
    engine.world.ClearScene();
    EXPECT_EQ(Music::Instance(), first.Get<Music>());
}

TEST_F(GameInstantiatorTest, AProviderSendsTheServiceOfEachScene) {
    SceneServiceProvider<Reward> provider;
    std::vector<std::string> seen;
    Reward old{"old"};
    Reward young{"young"};
    provider.Set(old);
    // A new subscriber is sent the current service at once. Clearing sends nothing, and the
    // callback depends on that, since it uses the pointer without a check.
    const auto subscription = provider.Whenever().Subscribe([&](Reward* r) { seen.push_back(r->name); });
    provider.Clear();
    EXPECT_EQ(provider.Current(), nullptr);
    provider.Set(young);
    EXPECT_EQ(seen, (std::vector<std::string>{"old", "young"}));
}
