#include "Tillwick.Game/offers/chain/window/ChainOfferCardView.h"

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ChainOfferCardViewTest, OddsWaitUntilTheBoxesAreThere) {
    RunningGame game{SkipTutorial};
    const Reward boxes{RewardType::addToShoeboxes, 3};
    const auto& card = game.Get<GameInstantiator>().InstantiateWithObjectContext(
        "Offers/ChainCard", std::make_shared<Reward>(boxes), game.phone.engine.world.Find("overlays"));
    const auto& odds = *card.FindChild("card/odds")->Get<Kiln::Button>();
    using enum ChainCardState;
    for (const auto state : {Locked, Available, Claiming, Available, Pending, Claimed}) {
        card.Get<ChainOfferCardView>()->Bind({.Card = {.Reward = boxes}, .State = state});
        EXPECT_EQ(odds.IsInteractable(), state != Claiming && state != Pending) << static_cast<int>(state);
    }
}

} // namespace Quorvel::Tillwick
