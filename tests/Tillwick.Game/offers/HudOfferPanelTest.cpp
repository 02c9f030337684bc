#include "Tillwick.Game/offers/HudOfferPanel.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

using Start = std::optional<Kiln::DateTime>;

TEST(HudOfferPanelTest, OfTwoCampaignsTheHudShowsTheOlderOne) {
    TestPromotedOffer chain, gem;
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
    TestPromotedOffer chain, gem;
    const auto made = engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: offers
children:
  - name: column
    HudOfferPanel: {RecurringOffer: bundle, ChainOffer: chain, GemOffer: gem}
    children: [{name: bundle, rect: {}}, {name: chain, rect: {}}, {name: gem, rect: {}}]
  - name: without gems
    HudOfferPanel: {ChainOffer: chain}
    children: [{name: chain, rect: {}}]
)yaml",
                                                               "offers"));
    const auto container = Kiln::Container::Make(engine.scenes.SceneContainer());
    const PromotionSlot place(chain, gem);
    container->BindInstance(place);
    const auto& columns = engine.world.Copy(*made, container);
    const auto icons = [&](const char* column = "column") {
        game.Wait(2.0 / 60);
        std::vector<std::string> shown;
        for (const auto& icon : columns.FindChild(column)->Children())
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
    const Kiln::LogSink log;
    for (const bool isShowable : {true, false, true})
        gem.showable.Set(isShowable);
    EXPECT_THAT(icons(), ElementsAre("bundle 90", "gem 0"));
    EXPECT_THAT(icons("without gems"), ElementsAre("chain 0"));
    EXPECT_EQ(std::ranges::count(log.Entries(), Kiln::LogLevel::Error, &Kiln::LogEntry::level), 1);
    game.Get<PlayerData>().OfferTimer.Set(0);
    EXPECT_THAT(icons(), ElementsAre("gem 0"));
}

} // namespace Quorvel::Tillwick
