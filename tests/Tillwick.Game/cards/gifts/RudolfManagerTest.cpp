#include "Tillwick.Game/cards/gifts/RudolfManager.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(RudolfManagerTest, BringsMissingPiecesWhileACampaignRuns) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    const auto& card = *CardData::Of(player.CardDatas, "Turkeys");
    const auto comeBack = [&] {
        game.Get<SessionStartService>().CanGiveGachaGift.SetAndNotify(true);
        game.Wait(0.1);
        game.phone.engine.world.Find("GachaboxOpenSequence")->SetActive(false);
        return card.UnlockedPieces.Items().size();
    };
    player.MostPlotsUnlocked.Set(9);
    EXPECT_EQ(comeBack(), 0u) << "in March";
    game.time.Advance(280.0 * 24 * 3600);
    game.Wait(2);
    EXPECT_EQ(comeBack(), 1u);
    EXPECT_EQ(comeBack(), 1u) << "too early";
    player.RudolfTimer.Set(0);
    EXPECT_EQ(comeBack(), 2u);
    const auto next = game.Get<RudolfManager>().TimeUntilNextGift().ToProperty();
    EXPECT_TRUE(next.Value().starts_with("The next gift comes in 1d"));
    player.RudolfTimer.Set(30 * 24 * 3600);
    EXPECT_EQ(next.Value(), "") << "the gift would only come in January";
    player.RudolfTimer.Set(0);
    player.MostPlotsUnlocked.Set(8);
    EXPECT_EQ(comeBack(), 2u);
    game.Get<SessionStartService>().CanGiveGachaGift.SetAndNotify(true);
    EXPECT_EQ(game.Get<PopupHost>().NextName(), "") << "without a gift, no popup waits";
}

TEST(RudolfManagerTest, AGiftWhoseTitleIsMissingStillBringsItsPiece) {
    const Kiln::LogSink log;
    RunningGame game([] {
        StoreTable("gachagifts", "Crop\tStart\tLength\tHours\tLevel\tTitle\n"
                                 "Turkeys\t2030-01-01\tmonthX12\t24\tBronze\tGift.Forgotten\n");
    });
    auto& player = game.Get<PlayerData>();
    player.MostPlotsUnlocked.Set(9);
    game.Get<SessionStartService>().CanGiveGachaGift.SetAndNotify(true);
    game.Wait(0.1);
    EXPECT_EQ(CardData::Of(player.CardDatas, "Turkeys")->UnlockedPieces.Size(), 1U);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "Gift.Forgotten"));
}

TEST(GiftBoxCampaignDataTest, TheEndFollowsFromStartAndLength) {
    const Kiln::DateTime start(2024, 1, 31);
    const std::pair<const char*, Kiln::DateTime> cases[] = {
        {"dayX7", {2024, 2, 7}},     {"weekX2", {2024, 2, 14}}, {"monthX1", {2024, 2, 29}},
        {"monthX12", {2025, 1, 31}}, {"day", {2024, 2, 1}},     {"yearX2", {2024, 2, 2}}};
    for (const auto& [length, end] : cases)
        EXPECT_EQ(GiftBoxCampaignData::EndOf(start, length), end) << length;
}

} // namespace Quorvel::Tillwick
