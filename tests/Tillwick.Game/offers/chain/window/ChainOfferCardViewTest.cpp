#include "Tillwick.Game/offers/chain/window/ChainOfferCardView.h"

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

// Counts the taps that reach the chain.
struct TestModel : IChainWindowModel {
    Kiln::Stream<std::vector<ChainCardViewModel>> Cards() const override { return {}; }
    Kiln::Stream<std::int64_t> SecondsLeft() const override { return {}; }
    Kiln::ReadOnlyProperty<bool> Ended() const override { return {}; }
    Kiln::Stream<int> Advanced() const override { return {}; }
    void OnCardTapped(int) override { ++taps; }
    void CloseByPlayer() override {}
    void Open() override {}

    int taps = 0;
};

} // namespace

class ChainOfferCardViewTest : public testing::Test {
protected:
    RunningGame game{SkipTutorial};
    TestModel model;
    Reward boxes{RewardType::addToShoeboxes, 3};
    const Kiln::SceneObject& card = game.Get<GameInstantiator>().InstantiateWithSubContext(
        "Offers/ChainCard",
        [this](Kiln::Container& container) {
            container.BindInstance<TestModel, IChainWindowModel>(model);
            container.BindInstance(boxes);
        },
        game.phone.engine.world.Find("overlays"));
    ChainOfferCardView& view = *card.Get<ChainOfferCardView>();
};

TEST_F(ChainOfferCardViewTest, OddsAreDisabledWhileTheCardIsBeingClaimed) {
    const auto& odds = *card.FindChild("card/odds")->Get<Kiln::Button>();
    using enum ChainCardState;
    for (const auto state : {Locked, Available, Claiming, Available, Pending, Claimed}) {
        view.Bind({.Card = {.Reward = boxes}, .State = state});
        EXPECT_EQ(odds.IsInteractable(), state != Claiming && state != Pending) << static_cast<int>(state);
    }
}

TEST_F(ChainOfferCardViewTest, AQuickTapOrAMissingPriceBuysNothing) {
    auto& buy = *card.FindChild("card/buy")->Get<PriceButton>();
    view.PlayUnlock();
    const auto tapsAt = [&](ChainCardBlocker blocker) {
        view.Bind({.Card = {ChainAcquisition::Iap}, .State = ChainCardState::Available, .Blocker = blocker});
        model.taps = 0;
        buy.OnPointerClick({});
        return model.taps;
    };
    EXPECT_EQ(tapsAt(ChainCardBlocker::PriceLoading), 0);
    EXPECT_EQ(tapsAt(ChainCardBlocker::Offline), 1); // so that the chain can report the missing connection
    EXPECT_EQ(tapsAt(ChainCardBlocker::None), 1);
    EXPECT_EQ(buy.TakesQuickTaps(), Kiln::QuickTaps::None);
}

} // namespace Quorvel::Tillwick
