#include "Tillwick.Core/ui/SlerpManager.h"

#include "Kiln/TestEngine.h"

using namespace Quorvel;
using namespace Kiln;

namespace {

// The main camera looks at the farm around (0, 0), the other one at the user interface around (5000, 0).
class SlerpManagerTest : public EngineTest {
protected:
    SlerpManagerTest() : manager(engine.world.Make("Coins").AddComponent<SlerpManager>()) {
        engine.world.Make("Main Camera").AddComponent<Camera>();
        auto& uiCamera = engine.world.Make("UI Camera").AddComponent<Camera>();
        uiCamera.Shows = {manager.Object()};
        uiCamera.Object().transform.SetPosition({5000, 0, -10});
        counter.transform.SetPosition({5000, 900, 700});

        auto& coin = engine.world.Make("Coin");
        coin.SetActive(false);
        coin.AddComponent<SlerpParticle>().RandomOffsetRadius = 0;
        auto& pool = engine.world.Make("Pool").AddComponent<PoolManager>();
        pool.Prefab = coin;
        pool.instantiator = &instantiator;
        pool.AllowGrowth = true;
        manager.UiCamera = uiCamera;
        manager.Target = counter;
        manager.Pool = pool;

        auto& animator = counter.AddComponent<Animator>();
        animator.Timelines = {{.Name = "rest"}, {.Name = "hit"}};
        animator.Transitions = {{"any", "hit", "Coinhit"}};
        manager.TargetAnimator = animator;
    }
    std::size_t Flying() const {
        return static_cast<std::size_t>(
            std::ranges::count_if(manager.Pool->Object().Children(), &SceneObject::IsSetActive));
    }
    Vector3 Place() const { return manager.Pool->Object().Children()[0]->transform.Position(); }

    const std::shared_ptr<Container> container = Container::Make();
    GameInstantiator instantiator{*container};
    SceneObject& counter = engine.world.Make("Counter");
    SlerpManager& manager;
};

} // namespace

TEST_F(SlerpManagerTest, CoinsFlyToTheirCounterAndHitIt) {
    manager.SlerpFromWorld({-200, 100, 3});
    manager.SlerpFromWorld({0, 0, 0});
    EXPECT_EQ(Place(), (Vector3{4800, 100, 700}));
    Play(0.45);
    EXPECT_EQ(Flying(), 2U);
    EXPECT_GT(Place().y, 700);
    EXPECT_EQ(manager.TargetAnimator->Current(), "rest");
    Play(0.1);
    EXPECT_EQ(Flying(), 0U);
    EXPECT_LT((Place() - counter.transform.Position()).Length(), 0.01F);
    EXPECT_EQ(manager.TargetAnimator->Current(), "hit");
    manager.SlerpFromHud({5000, 900, 0}); // the same particle again, already at its target
    EXPECT_EQ(manager.Pool->Object().Children().size(), 2U);
    Play(0.45);
    EXPECT_EQ(Flying(), 1U);
}

TEST_F(SlerpManagerTest, SeveralCoinsFlyOneByOneWhileVisible) {
    manager.SlerpFromHud({5000, 900, 0}, 5);
    EXPECT_EQ(Flying(), 1U);
    Play(0.3);
    EXPECT_EQ(Flying(), 5U);
    manager.SlerpFromHud({5000, 900, 0}, 5);
    manager.Object().SetActive(false);
    Play(0.1);
    EXPECT_EQ(Flying(), 6U);
}

TEST_F(SlerpManagerTest, AnArcStaysNearTheStraightLine) {
    auto& particle = engine.world.Make("Gem").AddComponent<SlerpParticle>();
    particle.RandomOffsetRadius = 0;
    for (int i = 0; i < 20; ++i) { // straight flights and arcs
        particle.SetupParticle({-300, -500, 1000}, {300, 900, 1000}, {.time = 1, .pooled = true});
        Play(0.5);
        const Vector3 middle = particle.Object().transform.Position();
        EXPECT_NEAR(middle.x, 0, 60);
        EXPECT_NEAR(middle.y, 200, 120);
        Play(0.6);
        EXPECT_LT((particle.Object().transform.Position() - Vector3{300, 900, 1000}).Length(), 0.01F);
        EXPECT_FALSE(particle.Object().IsSetActive());
    }
}

TEST_F(SlerpManagerTest, ACoinFliesToWhereItsTargetIsSeen) {
    counter.transform.SetPosition({100, 200, 0});
    manager.SlerpFromWorldToWorld({0, 0, 0});
    EXPECT_EQ(Place(), (Vector3{5000, 0, -10}));
    Play(0.6);
    EXPECT_LT((Place() - Vector3{5100, 200, -10}).Length(), 0.01F);
}
