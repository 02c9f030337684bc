#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/offers/BundleOfferMenu.h"
#include "Tillwick.Game/offers/HudOfferPanel.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/ConfirmationResets.h"
#include "Tillwick.Game/ui/ConfirmedButton.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

namespace {

using Start = std::optional<Kiln::DateTime>;

struct TestConnection : IConnectionCheckService {
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return connected; }
    const Kiln::Property<bool> connected{true};
};

struct TestStore : IStoreProducts {
    Kiln::ReadOnlyProperty<bool> ProductDataFetched() const override { return fetched; }
    const Kiln::Property<bool> fetched{false};
};

struct TestOffer : IPromotedOffer {
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return showable; }
    Kiln::ReadOnlyProperty<Start> CampaignStartUtc() const override { return start; }
    const Kiln::Property<bool> showable{false};
    const Kiln::Property<Start> start{std::nullopt};
};

} // namespace

// A farm with a store, and a bundle on offer whenever a test sets the timer.
class OffersTest : public FarmTest {
protected:
    OffersTest() {
        Game().IsSceneStarted.Set(true);
        Player().SessionNumber.Set(1);
        Player().CurrentOfferBundleID.Set("bundle");
        bundles.Initialize();
    }

    const Kiln::Property<Menu::Handle> open = farm.Get<UIState>().MenuOpen;
    TestConnection connection;
    TestStore store;
    BundleOfferMenu bundles{Game(), farm.Get<FarmTimers>(), farm.Get<Weather>(), connection,
                            &store, farm.Get<PopupHost>(),  farm.Get<UIState>()};
};

TEST_F(OffersTest, ABundleOpensOnceNothingIsInTheWay) {
    Player().OfferTimer.Set(100);
    farm.Play(3);
    EXPECT_FALSE(bundles.ShowOfferButton.Value());
    store.fetched.Set(true);
    EXPECT_TRUE(bundles.ShowOfferButton.Value());
    farm.Play(1);
    open.Set(Menu::Settings);
    farm.Play(3);
    open.Set(Menu::None);
    farm.Play(1.9);
    EXPECT_EQ(open.Value(), Menu::None);
    farm.Play(0.2);
    EXPECT_EQ(open.Value()->MenuId, MenuId::BundleOfferPopup);

    open.Set(Menu::None);
    farm.Play(5);
    EXPECT_EQ(open.Value(), Menu::None);
    Player().SunTimer.Set(20);
    bundles.OpenOfferMenu();
    EXPECT_EQ(open.Value(), Menu::None);
    Player().SunTimer.Set(0);
    Player().CurrentOfferBundleID.Set("test.application.bundle.ftdplot1");
    EXPECT_FALSE(bundles.ShowOfferButton.Value());
    bundles.OpenOfferMenu();
    EXPECT_EQ(open.Value()->MenuId, MenuId::Plot5OfferPopup);
}

TEST_F(OffersTest, TheOlderCampaignHasThePlaceOnTheHud) {
    TestOffer chain, gem;
    const PromotionSlot place(chain, gem);
    const Start early(Kiln::DateTime(1)), late(Kiln::DateTime(2)), none;
    const struct {
        bool chain;
        Start chainStart;
        bool gem;
        Start gemStart;
        bool isGems;
    } cases[] = {{true, late, true, early, true},   {true, early, true, late, false},
                 {true, early, true, early, false}, {true, late, true, none, false},
                 {true, none, true, early, false},  {false, early, true, none, true},
                 {true, late, false, early, false}};
    for (const auto& each : cases) {
        chain.showable.Set(each.chain);
        chain.start.Set(each.chainStart);
        gem.showable.Set(each.gem);
        gem.start.Set(each.gemStart);
        EXPECT_EQ(place.CurrentOwner.Value() == PromotionSlot::Owner::Gem, each.isGems) << &each - cases;
    }
}

TEST_F(OffersTest, IconsKeepTheirOrder) {
    TestOffer chain, gem;
    const auto made = farm.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: offers
children:
  - name: column
    HudOfferPanel: {RecurringOffer: bundle, ChainOffer: chain, GemOffer: gem}
    children: [{name: bundle, rect: {}}, {name: chain, rect: {}}, {name: gem, rect: {}}]
)yaml",
                                                                    "offers"));
    const auto container = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
    container->BindInstance(bundles);
    const PromotionSlot place(chain, gem);
    container->BindInstance(place);
    const auto& column = *farm.engine.world.Copy(*made, container).FindChild("column");
    const auto icons = [&] {
        farm.Frame(2);
        std::vector<std::string> shown;
        for (const auto& icon : column.Children())
            if (icon->IsSetActive())
                shown.push_back(icon->Name() + " " +
                                std::to_string(static_cast<int>(-icon->transform.Anchors().position.y)));
        return shown;
    };
    EXPECT_THAT(icons(), ElementsAre());
    store.fetched.Set(true);
    Player().OfferTimer.Set(100);
    EXPECT_THAT(icons(), ElementsAre("bundle 0"));
    chain.start.Set(Kiln::DateTime(2));
    chain.showable.Set(true);
    EXPECT_THAT(icons(), ElementsAre("bundle 90", "chain 0"));
    gem.start.Set(Kiln::DateTime(1));
    gem.showable.Set(true);
    EXPECT_THAT(icons(), ElementsAre("bundle 90", "gem 0"));
    Player().OfferTimer.Set(0);
    EXPECT_THAT(icons(), ElementsAre("gem 0"));
}

TEST_F(OffersTest, AConfirmationTurnsBack) {
    const auto made = farm.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: list
ScrollView: {Content: card}
ResetConfirmationOnScrollAndEnable:
children: [{name: card, ConfirmedButton: {Question: question}, children: [{name: question, active: false}]}]
)yaml",
                                                                    "list"));
    const auto container = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
    container->Bind<ScrollButtonResetHelper>();
    const auto& card = *farm.engine.world.Copy(*made, container).FindChild("card");
    const auto& question = *card.FindChild("question");
    farm.Play(0.1);
    card.Get<ConfirmedButton>()->Tap();
    farm.Play(4.5);
    EXPECT_TRUE(question.IsSetActive());
    farm.Play(1);
    EXPECT_FALSE(question.IsSetActive());
}

} // namespace Quorvel::Tillwick
