#include "Tillwick.Game/farm/rewards/Reward.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(RewardTest, ReadsKindAmountAndThirdField) {
    EXPECT_EQ(Reward::parseReward("addToGemsX5"), (Reward{RewardType::addToGems, 5, std::nullopt}));
    EXPECT_EQ(Reward::parseReward("levelsToCropX1XCarrots"),
              (Reward{RewardType::levelsToCrop, 1, "Carrots"}));
    EXPECT_EQ(Reward::parseReward("addToCoinsX1.5E+40").Amount, BigDouble::create(1.5, 40));
    EXPECT_EQ(Reward::parseReward("unlockX1Xdaily_goals").FeatureUnlock(), FeatureUnlock::daily_goals);

    for (const auto* text : {"", "addToGems", "addToGemsX", "addToGemsXmany", "AddToGemsX5", "addToGemX5"})
        EXPECT_THROW(Reward::parseReward(text), Kiln::Error) << text;
    EXPECT_THROW(Reward::parseReward("unlockX1Xeverything").FeatureUnlock(), Kiln::Error);
}

TEST(RewardTest, MinimumAmountIsOneUnlessGiven) {
    EXPECT_EQ(Reward::parseReward("multiplyCoinsX2X5000").MinimumAmount(), 5000);
    EXPECT_EQ(Reward::parseReward("multiplyCoinsX2Xfew").MinimumAmount(), 1);
    EXPECT_EQ(Reward::parseReward("multiplyCoinsX2").MinimumAmount(), 1);
}

TEST(RewardTest, EachTypeKeepsItsNumber) {
    EXPECT_EQ(Kiln::EnumText(static_cast<RewardType>(42)), "xpHarvest");
}

} // namespace Quorvel::Tillwick
