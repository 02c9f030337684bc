/*
 * Builds small scenes from YAML text, lets simulated time pass and checks what their components
 * did. Each test calls Make, which writes the templates, starts an engine on them and plays a
 * moment so that start actions have run. Clicks and further time then drive the scene, and the
 * tests read the state of its objects. Tally is a component of the tests' own that counts how
 * often an event calls it.
 */
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/canvas/Particles.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/objects/Class.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

struct Tally : Component {
    // Registers the method by name, so that an event in the YAML text can call it as Tally.Count.
    static void Describe(ClassInfo& info) { Class<Tally>(info).Operation("Count", &Tally::Count); }
    void Count() { ++count; }
    int count = 0;
};
const Listed<Tally> tally;

// A scene of one file, with the template "Egg" beside it.
class ScenePartsTest : public testing::Test {
protected:
    SceneObject& Make(const std::string& text) {
        // The templates must be on disk before the engine is created on this folder.
        WriteFileQuickly(folder.Path() + "/templates/Egg.yaml", "{name: Egg}");
        WriteFileQuickly(folder.Path() + "/templates/Scene.yaml", text);
        // Replaces the engine of an earlier call, so references to objects of the previous scene
        // are invalid afterwards.
        engine.emplace(folder.Path(), time.Source());
        auto& scene = engine->world.Copy(*engine->templates.Find("Scene"), Container::Make());
        time.Play(*engine, 0.05);
        return scene;
    }
    static bool IsShown(const SceneObject& object, const char* child) {
        // The child must exist; a wrong name isn't caught here.
        return object.FindChild(child)->IsSetActive();
    }

    // Declared before the engine, so that the folder and the clock outlive it.
    const TemporaryFolder folder;
    ManualTime time;
    std::optional<Engine> engine;
};

} // namespace

TEST_F(ScenePartsTest, OneOfSeveralTabsIsShown) {
    const auto& tabs =
        Make("{name: Tabs, TabSwitcher: {Tabs: [a, b]}, Button: {OnClick: TabSwitcher.ActivateTab(b)}, "
             "children: [{name: a}, {name: b, active: false}]}");
    tabs.Get<Button>()->Click();
    EXPECT_FALSE(IsShown(tabs, "a"));
    EXPECT_TRUE(IsShown(tabs, "b"));
}

TEST_F(ScenePartsTest, ToggleChangeFiresOnlyWhenThePlayerSwitchesOn) {
    const auto& object =
        Make("{name: Sounds, Toggle: , ToggleChange: {OnChange: 'count:Toggle.SetIsOn(true)'}, "
             "children: [{name: count, Toggle: }]}");
    auto& toggle = *object.Get<Toggle>();
    auto& told = *object.FindChild("count")->Get<Toggle>();
    const auto click = [&] {
        // A copy, so the loop isn't disturbed if a click changes the object's components.
        const auto components = object.Components();
        // The click goes to each component that listens, not just the toggle, as one on a real
        // object would.
        for (const auto& component : components)
            if (auto* listener = dynamic_cast<IPointerClick*>(component.get())) listener->OnPointerClick({});
    };
    // Switching on from code must not fire the event, nor must the click that switches off. The
    // second click switches on again and sets the toggle of "count".
    toggle.SetIsOn(true);
    click(); // off
    EXPECT_FALSE(told.IsOn());
    click();
    EXPECT_TRUE(told.IsOn());
}

TEST_F(ScenePartsTest, AnObjectIsShownAndHiddenWithAnother) {
    const auto& object = Make("{name: Rain, children: [{name: cloud}, "
                              "{name: drops, EnableWhenTargetEnables: {target: ../cloud}}]}");
    // Hiding comes first, because both objects start out shown and the first pass must change
    // something.
    for (const bool rains : {false, true}) {
        object.FindChild("cloud")->SetActive(rains);
        EXPECT_EQ(IsShown(object, "drops"), rains);
    }
}

TEST_F(ScenePartsTest, AnObjectMovesToItsFutureParentAfterTheStart) {
    // The badge starts under "list"; Make has already played past the start, so the move is done
    // when it returns.
    const auto& object =
        Make("{name: HUD, children: [{name: top}, "
             "{name: list, children: [{name: badge, MoveAfterStart: {FutureParent: /top}}]}]}");
    EXPECT_NE(object.FindChild("top/badge"), nullptr);
    EXPECT_EQ(object.FindChild("list/badge"), nullptr);
}

TEST_F(ScenePartsTest, ExactlyOneRandomObjectIsShown) {
    int cats = 0;
    for (int i = 0; i < 60; ++i) {
        // The dog starts shown and the cat hidden, so a component that did nothing would never
        // show the cat.
        const auto& yard = Make("{name: Yard, RandomObject: {objectPool: [dog, cat]}, "
                                "children: [{name: dog}, {name: cat, active: false}]}");
        EXPECT_NE(IsShown(yard, "dog"), IsShown(yard, "cat"));
        cats += IsShown(yard, "cat");
    }
    // About 30 of 60 are expected. The wide bounds rule out a fixed choice without failing by
    // chance.
    EXPECT_GT(cats, 5);
    EXPECT_LT(cats, 55);
}

TEST_F(ScenePartsTest, ObjectsRotateLineUpAndShake) {
    const auto& scene = Make(R"yaml(
name: Scene
children:
  - {name: Rays, GenericRotation: {speed: 90}}
  - {name: Fence, NodeSpacer: {margin: [5, 0, 0], spacing: [0, -50, 0]}, children: [{name: 1}, {name: 2}, {name: 3}]}
  - {name: Camera, at: [0, 7], CamShakeSimple: {shakeAmt: 4, shakeDur: 0.2, mainCamera: ., originalCameraPosition: [0, 7, 0]}, Button: {OnClick: CamShakeSimple.Shake}}
)yaml");
    // The third child is two spacings past the margin: 0 + 2 * -50 = -100.
    EXPECT_EQ(scene.FindChild("Fence/3")->transform.LocalPosition(), (Vector3{5, -100, 0}));
    const auto& rays = scene.FindChild("Rays")->transform;
    const float before = rays.LocalRotation();
    time.Play(*engine, 1);
    // Turning at speed 90 lowers the angle by 90 degrees in a second; the margin allows for whole
    // frames.
    EXPECT_NEAR(rays.LocalRotation(), before - 90, 2);

    const auto& camera = *scene.FindChild("Camera");
    camera.Get<Button>()->Click();
    // The shake lasts 0.2 s: this looks at its middle, and the next step ends after it, when the
    // camera must be back at exactly 7.
    time.Play(*engine, 0.1);
    EXPECT_NE(camera.transform.Position().y, 7);
    time.Play(*engine, 0.2);
    EXPECT_EQ(camera.transform.Position().y, 7);
}

TEST_F(ScenePartsTest, TemplatesAreCopiedWhenAnObjectStartsOrEnds) {
    auto& scene = Make(R"yaml(
name: Scene
children:
  - {name: Hen, at: [3, 4], PrefabInstantiator: {InstantiateOnStart: true, InstantiateOnDestroy: true, Prefab: Egg}, DeleteGameObject: , Button: {OnClick: DeleteGameObject.DeleteThisObject}}
  - {name: Nest, PrefabOnEnable: {m_prefab: Egg}, children: [{name: Straw}]}
)yaml");
    auto& nest = *scene.FindChild("Nest");
    // A Ref becomes empty when its object is destroyed, which a plain reference couldn't show.
    const Ref<SceneObject> first(*nest.FindChild("Egg(Clone)"));
    nest.SetActive(false);
    nest.SetActive(true);
    time.Play(*engine, 0.05);
    EXPECT_FALSE(first);
    // Enabling replaces the former children, Straw included, with a single new egg.
    EXPECT_EQ(nest.Children().size(), 1U);

    auto& hen = *scene.FindChild("Hen");
    EXPECT_TRUE(hen.FindChild("Egg(Clone)"));
    hen.Get<Button>()->Click();
    time.Play(*engine, 0.05);
    EXPECT_FALSE(scene.FindChild("Hen"));
    ASSERT_TRUE(scene.FindChild("Egg(Clone)"));
    // The egg made at the end belongs to the hen's parent, or it would vanish with the hen. It
    // takes over the hen's position.
    EXPECT_EQ(scene.FindChild("Egg(Clone)")->transform.Position(), (Vector3{3, 4, 0}));
}

TEST_F(ScenePartsTest, ParticlesFlyToTheirTarget) {
    const auto& scene = Make(R"yaml(
name: Scene
children:
  - {name: Sack, at: [30, 40]}
  - name: Seeds
    at: [10, 0]
    Particles: {Life: 0.2}
    ParticleAttractor: {Source: ., Target: ../Sack, ForceOverTime: "0:0 1:1"}
    ParticleTrigger: {OnParticleTriggerEvent: Tally.Count}
    Tally:
)yaml");
    const auto& seeds = *scene.FindChild("Seeds");
    auto& particles = *seeds.Get<Particles>();
    EXPECT_EQ(particles.Bend({100, 100}, 0), (Vector2{100, 100}));
    // At full force the point lies on the target, seen from the seeds: (30 - 10, 40 - 0).
    EXPECT_EQ(particles.Bend({100, 100}, 1), (Vector2{20, 40}));
    particles.Burst(3);
    time.Play(*engine, 0.1);
    // Particles live 0.2 s, so none has ended after 0.1 s. By 0.3 s all three have, with one call
    // for each.
    EXPECT_EQ(seeds.Get<Tally>()->count, 0);
    time.Play(*engine, 0.2);
    EXPECT_EQ(seeds.Get<Tally>()->count, 3);
}

TEST_F(ScenePartsTest, EqualAnimationsStartAtDifferentFrames) {
    // Ends with the brace that closes the child object, which the text built below leaves open. Y
    // rises with time, so different heights mean different frames.
    const std::string pin =
        "Animator: {Timelines: [{Name: Hop, Loop: true, Tracks: [{Object: ., Property: Y, Keys: "
        "\"0:0 100:100\"}]}]}, RandomAnimationFrameOnEnable: }";
    const auto& scene = Make("{name: Scene, children: [{name: 1, " + pin + ", {name: 2, " + pin + "]}");
    EXPECT_NE(scene.FindChild("1")->transform.LocalPosition().y,
              scene.FindChild("2")->transform.LocalPosition().y);
}
