#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/offers/HudOfferPanel.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

namespace {

using Start = std::optional<Kiln::DateTime>;

struct TestOffer : IPromotedOffer {
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return showable; }
    Kiln::ReadOnlyProperty<Start> CampaignStartUtc() const override { return start; }
    const Kiln::Property<bool> showable{false};
    const Kiln::Property<Start> start{std::nullopt};
};

} // namespace

TEST(HudOfferPanelTest, TheOlderCampaignHasThePlaceOnTheHud) {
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

TEST(HudOfferPanelTest, IconsKeepTheirOrder) {
    RunningGame game{SkipTutorial};
    auto& engine = game.phone.engine;
    TestOffer chain, gem;
    const auto made = engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: offers
children:
  - name: column
    HudOfferPanel: {RecurringOffer: bundle, ChainOffer: chain, GemOffer: gem}
    children: [{name: bundle, rect: {}}, {name: chain, rect: {}}, {name: gem, rect: {}}]
)yaml",
                                                               "offers"));
    const auto container = Kiln::Container::Make(engine.scenes.SceneContainer());
    const PromotionSlot place(chain, gem);
    container->BindInstance(place);
    const auto& column = *engine.world.Copy(*made, container).FindChild("column");
    const auto icons = [&] {
        game.Wait(2.0 / 60);
        std::vector<std::string> shown;
        for (const auto& icon : column.Children())
            if (icon->IsSetActive())
                shown.push_back(icon->Name() + " " +
                                std::to_string(static_cast<int>(-icon->transform.Anchors().position.y)));
        return shown;
    };
    EXPECT_THAT(icons(), ElementsAre());
    game.Get<OfferManager>().ForceCreateOffer({"com.quorvel.brusk.bundle2"});
    EXPECT_THAT(icons(), ElementsAre("bundle 0"));
    chain.start.Set(Kiln::DateTime(2));
    chain.showable.Set(true);
    EXPECT_THAT(icons(), ElementsAre("bundle 90", "chain 0"));
    gem.start.Set(Kiln::DateTime(1));
    gem.showable.Set(true);
    EXPECT_THAT(icons(), ElementsAre("bundle 90", "gem 0"));
    game.Get<PlayerData>().OfferTimer.Set(0);
    EXPECT_THAT(icons(), ElementsAre("gem 0"));
}

using OfferButtonsTest = FarmTest;

TEST_F(OfferButtonsTest, AConfirmationTurnsBack) {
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
