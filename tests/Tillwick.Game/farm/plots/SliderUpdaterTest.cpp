#include "Kiln/TestEngine.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

using namespace Quorvel::Tillwick;

namespace {

// The bar of a plot whose values the test sets.
class SliderUpdaterTest : public Kiln::EngineTest {
protected:
    SliderUpdaterTest() : bed(MakeBed()) {
        auto& plot = *bed.FindChild("Plot")->Get<PlotManager>();
        plot.State = state;
        plot.IngredientReadyTime.Follow(roundTime);
        plot.PlotProgress.Follow(progress);
        Frame();
    }
    Kiln::SceneObject& MakeBed() {
        const auto* text = R"yaml(
name: Bed
children:
  - {name: Plot, active: false, PlotManager: }
  - name: Bar
    Slider:
    SliderUpdater: {manager: ../Plot, m_slider: ., slowFill: slow, fastFill: fast}
    children: [{name: slow}, {name: fast, active: false, Image: }]
)yaml";
        const auto bed = Kiln::TreeBuilder(engine.templates).Build(Kiln::Node::Parse(text, "Bed"));
        return engine.world.Copy(*bed, nullptr);
    }
    float Shown() const { return bed.FindChild("Bar")->Get<Kiln::Slider>()->GetValue(); }
    bool IsFast() const { return bed.FindChild("Bar/fast")->IsSetActive(); }

    const std::shared_ptr<PlotState> state = std::make_shared<PlotState>();
    Kiln::Property<float> roundTime{0.4F};
    Kiln::Property<float> progress{0.2F};
    Kiln::SceneObject& bed;
};

} // namespace

TEST_F(SliderUpdaterTest, StaysFullOnceAFarmerWorksTooFastForIt) {
    progress.Set(0.7F);
    EXPECT_FLOAT_EQ(Shown(), 0.7F); // without a farmer, short rounds are shown
    roundTime.Set(0.5F);
    state->Farmer.Set(true);
    EXPECT_FALSE(IsFast());
    roundTime.Set(0.49F);
    EXPECT_TRUE(IsFast());
    EXPECT_FALSE(bed.FindChild("Bar/slow")->IsSetActive());
    roundTime.Set(2);
    progress.Set(0.1F);
    Play(1);
    EXPECT_TRUE(IsFast());
    EXPECT_EQ(Shown(), 1);
}
