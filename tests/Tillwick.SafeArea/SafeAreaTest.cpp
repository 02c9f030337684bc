#include "Tillwick.SafeArea/SafeAreaAnchors.h"

#include "Kiln/TestEngine.h"
#include "Kiln/canvas/ScreenArea.h"

using namespace Quorvel;
using namespace Kiln;

struct SafeAreaTest : EngineTest {
    ~SafeAreaTest() override { SetSafeMargins(0, 0, 0, 0); }
};

TEST_F(SafeAreaTest, SomeThingsLieLowerOnScreensWithANotch) {
    const auto top = [this](bool usesIt) {
        auto& object = engine.world.Make("Bar");
        object.SetActive(false);
        object.transform.SetAnchors({});
        auto& bar = object.AddComponent<SafeAreaAnchors>();
        bar.MinInset = bar.MaxInset = {0.5F, 0.9F};
        bar.EnabledOnDevice = usesIt;
        object.SetActive(true);
        return object.transform.Anchors().max.y;
    };
    EXPECT_EQ(top(true), 0.5F);
    SetSafeMargins(0, 0, 80, 0);
    EXPECT_EQ(top(true), 0.9F);
    EXPECT_EQ(top(false), 0.5F);
}
