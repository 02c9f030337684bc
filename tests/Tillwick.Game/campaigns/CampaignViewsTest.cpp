#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/objects/Node.h"
#include "Kiln/objects/World.h"
#include "Kiln/scenes/Templates.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/campaigns/TestLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Tests the icon and the popup of an offer's campaign.
class CampaignViewsTest : public Kiln::EngineTest {
protected:
    CampaignViewsTest() {
        lifecycles.Template = look.get();
        services->BindInstance(state);
        services->BindInstance(gemOffer);
        services->BindInstance<TestLifecycles, ICampaignLifecycles>(lifecycles);
        services->BindInstance<LiveCampaigns, ILiveCampaigns>(live);
        services->Bind<GameInstantiator>();
        live.Initialize();
        const auto hud = engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: HUD
children:
  - {name: offer, ContentHudIconSlot: {FrameworkId: gemOffer}}
  - {name: popups, MenuScreens: {Pages: .}}
)yaml",
                                                                  "Test"));
        engine.world.Copy(*hud, services);
        Frame();
    }
    std::size_t Count(const std::string& path) const { return engine.world.Find(path)->Children().size(); }

    const Kiln::LogSink log;
    std::shared_ptr<Kiln::SceneObject> look = engine.templates.Build(Kiln::Node::Parse("name: look", "Test"));
    const std::shared_ptr<Kiln::Container> services = Kiln::Container::Make();
    UIState state;
    CampaignTypeRegistration gemOffer{"gemOffer", {MenuId::GemOfferPopup}};
    TestLifecycles lifecycles;
    Kiln::Property<std::string> campaign;
    LiveCampaignSource source{"gemOffer", campaign};
    LiveCampaigns live{lifecycles, {&source}};
};

TEST_F(CampaignViewsTest, ShowsTheIconOfTheOffersCampaign) {
    campaign.Set("a");
    EXPECT_EQ(Count("offer"), 0U);
    lifecycles.Set("a", CampaignContentState::Ready);
    EXPECT_EQ(Count("offer"), 1U);
    lifecycles.Set("b", CampaignContentState::Ready);
    campaign.Set("b");
    Frame();
    EXPECT_EQ(Count("offer"), 1U);
    EXPECT_EQ(lifecycles.Kept.Count("b"), 2); // kept by its offer and its icon
    campaign.Set("");
    Frame();
    EXPECT_EQ(Count("offer"), 0U);
    EXPECT_EQ(lifecycles.Kept.Count("b"), 0);
}

// The icon may be made for a newer version of the game.
TEST_F(CampaignViewsTest, AnIconThatCantBeMadeIsReported) {
    const auto broken = engine.templates.Build(Kiln::Node::Parse("{name: look, HudOfferPanel: }", "Test"));
    lifecycles.Template = broken.get();
    lifecycles.Set("a", CampaignContentState::Ready);
    campaign.Set("a");
    Frame();
    EXPECT_EQ(Count("offer"), 0U);
    EXPECT_EQ(lifecycles.StateOf("a"), CampaignContentState::Failed);
}

TEST_F(CampaignViewsTest, AnOpenPopupKeepsItsCampaign) {
    state.MenuOpen.Set(Menu::GemOfferPopup); // there is no campaign to show
    Frame(2);
    EXPECT_EQ(state.MenuOpen.Value(), Menu::None);

    lifecycles.Set("a", CampaignContentState::Ready);
    campaign.Set("a");
    state.MenuOpen.Set(Menu::GemOfferPopup);
    Frame();
    EXPECT_EQ(Count("popups/GemOfferPopup"), 1U);
    campaign.Set("");
    EXPECT_TRUE(lifecycles.Kept.IsKept("a"));
    state.MenuOpen.Set(Menu::None);
    Frame();
    EXPECT_FALSE(lifecycles.Kept.IsKept("a"));
    EXPECT_EQ(Count("popups/GemOfferPopup"), 0U);
}

} // namespace Quorvel::Tillwick
