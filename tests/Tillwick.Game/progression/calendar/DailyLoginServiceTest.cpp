#include "Tillwick.Game/progression/calendar/DailyLoginService.h"

#include "Kiln/canvas/Image.h"
#include "Tillwick.Core/network/ConnectivityService.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class DailyLoginServiceTest : public testing::Test {
protected:
    struct TimeServer : IServerTimeFetcher {
        Kiln::Stream<ServerTimeResult> Fetch() override { return ++asked, answers; }
        int asked = 0;
        Kiln::Subject<ServerTimeResult> answers;
    };

    DailyLoginServiceTest() { calendar.Initialize(); }

    void SetTime(Kiln::DateTime utc) {
        calendar.UpdateTimeFromServer();
        server.answers.Publish({ServerTimeResultKind::Success, utc.Ticks()});
    }
    void SetDate(int year, int month, int day) { SetTime(Kiln::DateTime(year, month, day)); }
    // Claims on each of these days. Returns how many are claimed then.
    int ClaimAll(int month, int from, int to) {
        for (int day = from; day <= to; ++day) {
            SetDate(2030, month, day);
            calendar.ClaimReward();
            calendar.ClaimReward(); // a second tap
        }
        return player.DailyLoginStep.Value();
    }

    RunningGame game;
    PlayerData& player = game.Get<PlayerData>();
    TimeServer server;
    DailyLoginService calendar{game.Get<GameService>(),
                               game.Get<RewardService>(),
                               game.Get<GachaService>(),
                               game.Get<IAPManager>(),
                               server,
                               game.Get<IConnectivityService>()};
};

TEST_F(DailyLoginServiceTest, PaysOneRewardADayAndRestartsEachMonth) {
    int claimedBefore = -1; // number of claimed days, as reports read it
    const auto reports =
        calendar.DailyClaimed.Subscribe([&](const auto&) { claimedBefore = player.DailyLoginStep.Value(); });
    EXPECT_EQ(ClaimAll(1, 5, 28), 24);
    EXPECT_EQ(claimedBefore, 23);
    EXPECT_EQ(player.Gems.Value(), 100);
    EXPECT_EQ(CardData::Of(player.CardDatas, "Clovers")->CardLevels.Value(), CardLevel::Bronze);
    EXPECT_EQ(ClaimAll(1, 29, 31), 24); // no reward is left
    EXPECT_EQ(ClaimAll(2, 1, 1), 1);
    EXPECT_EQ(claimedBefore, 0);
    EXPECT_EQ(ClaimAll(2, 2, 2), 2);
    SetDate(2031, 2, 3);
    EXPECT_TRUE(calendar.CanClaim(1));
}

// A newer table may name such a crop.
TEST_F(DailyLoginServiceTest, ACropThatThisVersionLacksBlocksNoLaterDay) {
    player.CardDatas.Remove(CardData::Of(player.CardDatas, "Ducks")); // the reward of day 8
    EXPECT_EQ(ClaimAll(3, 1, 9), 9);
}

TEST_F(DailyLoginServiceTest, AsksForTheTimeAgainAfterMidnightAndAfterFailures) {
    calendar.UpdateTimeFromServer();
    const auto justBefore = Kiln::DateTime(2030, 1, 6) - Kiln::TimeSpan::FromSeconds(2);
    server.answers.Publish({ServerTimeResultKind::Success, justBefore.Ticks()});
    const int asked = server.asked;
    game.Wait(2);
    EXPECT_EQ(server.asked, asked);
    game.network.IsOff = true;
    game.Wait(2);
    EXPECT_EQ(server.asked, asked) << "the network is still off";
    game.network.IsOff = false;
    game.Wait(2);
    EXPECT_EQ(server.asked, asked + 1);
    for (int failures = 1; failures <= 2; ++failures) {
        server.answers.Publish({ServerTimeResultKind::InvalidResponse});
        game.Wait(6 * 60);
        EXPECT_EQ(server.asked, asked + 1 + failures);
    }
}

TEST_F(DailyLoginServiceTest, ADayBeginsAtThePlayersMidnightAndNeverTwice) {
    const struct {
        int day; // of January, in UTC
        int hour;
        double zone;
        bool isNew;
        int daysClaimed; // in the month of the calendar, after the claim
    } looks[] = {
        {30, 6, -5, true, 1},   // 01:00 on the 30th in New York
        {31, 4, -5, false, 1},  // 23:00
        {31, 5, -5, true, 2},   // 00:00 on the 31st
        {31, 16, 9, true, 1},   // 01:00 on 1 February in Tokyo
        {31, 17, -5, false, 1}, // 12:00 on the 31st in New York
        {32, 6, -5, false, 1},  // 01:00 on 1 February
        {33, 6, -5, true, 2},   // 01:00 on 2 February
    };
    for (const auto& [day, hour, zone, isNew, daysClaimed] : looks) {
        game.time.SetZone(zone);
        SetTime(Kiln::DateTime(2030, 1, 1) + Kiln::TimeSpan::FromHours((day - 1) * 24 + hour));
        EXPECT_EQ(calendar.ClaimAvailable.Value(), isNew) << day << ' ' << hour;
        calendar.ClaimReward();
        EXPECT_FALSE(calendar.ClaimAvailable.Value()) << day << ' ' << hour;
        EXPECT_TRUE(calendar.IsClaimed(daysClaimed)) << day << ' ' << hour;
        EXPECT_FALSE(calendar.IsClaimed(daysClaimed + 1)) << day << ' ' << hour;
    }
}

// The last claim was farther east, so it seems to be later than now.
TEST_F(DailyLoginServiceTest, AsksForTheTimeOnceADayAfterAFlightToTheWest) {
    game.time.SetZone(9);
    SetTime(Kiln::DateTime(2030, 1, 5) + Kiln::TimeSpan::FromHours(16));
    calendar.ClaimReward();
    game.time.SetZone(-8);
    const auto justBeforeMidnight = Kiln::DateTime(2030, 1, 6) + Kiln::TimeSpan::FromHours(8 - 0.01);
    SetTime(justBeforeMidnight);
    const int asked = server.asked;
    game.Wait(30);
    EXPECT_EQ(server.asked, asked);
    game.Wait(10);
    EXPECT_EQ(server.asked, asked + 1);
    server.answers.Publish(
        {ServerTimeResultKind::Success, justBeforeMidnight.Ticks() + 40 * Kiln::ticksPerSecond});
    game.Wait(60);
    EXPECT_EQ(server.asked, asked + 1);
}

TEST_F(DailyLoginServiceTest, ATemporarilyWrongDateNeitherCostsNorBringsADay) {
    EXPECT_EQ(ClaimAll(1, 5, 8), 4);
    SetDate(2031, 2, 1);
    SetDate(2030, 1, 7);
    EXPECT_FALSE(calendar.ClaimAvailable.Value());
    EXPECT_TRUE(calendar.IsClaimed(4));
    SetDate(2030, 1, 8);
    EXPECT_TRUE(calendar.CanClaim(5));
}

TEST_F(DailyLoginServiceTest, ClaimedDaysStayClaimedInTheirMonth) {
    EXPECT_EQ(ClaimAll(3, 1, 20), 20);
    SetDate(2028, 5, 1); // a wrong date for a moment
    SetDate(2030, 3, 21);
    EXPECT_TRUE(calendar.CanClaim(21));
    EXPECT_EQ(ClaimAll(7, 2, 2), 1); // a claim on a wrong date, in July
    SetDate(2030, 3, 21);
    EXPECT_FALSE(calendar.ClaimAvailable.Value()); // one claim a day
    SetDate(2030, 3, 22);
    EXPECT_TRUE(calendar.CanClaim(21));
    EXPECT_EQ(ClaimAll(7, 3, 3), 2);
}

TEST_F(DailyLoginServiceTest, OnlyTheServerSaysWhatDayItIs) {
    const auto status = [&] { return calendar.TimeSyncStatus.Value(); };
    calendar.ClaimReward(); // no response yet
    EXPECT_EQ(player.DailyLoginStep.Value(), 0);
    EXPECT_EQ(status(), SyncStatus::Syncing);
    calendar.UpdateTimeFromServer();
    EXPECT_EQ(server.asked, 1);

    server.answers.Publish({ServerTimeResultKind::InvalidResponse});
    EXPECT_EQ(status(), SyncStatus::Fail);
    EXPECT_FALSE(calendar.ClaimAvailable.Value());
    calendar.RefreshTime();
    server.answers.Publish({ServerTimeResultKind::Success, Kiln::DateTime(2030, 4, 29).Ticks()});
    EXPECT_TRUE(calendar.ClaimAvailable.Value());
    calendar.RefreshTime(); // sends no request, because the last response is recent
    EXPECT_EQ(server.asked, 2);

    // The days that can still be claimed in April.
    EXPECT_TRUE(calendar.CanClaim(1));
    EXPECT_EQ(calendar.DaysUntil(2), 1);
    EXPECT_TRUE(calendar.IsWithinReach(2));
    EXPECT_FALSE(calendar.IsWithinReach(3));
    calendar.ClaimReward();
    EXPECT_EQ(calendar.DaysUntil(2), 1);
    EXPECT_FALSE(calendar.CanClaim(2));
}

TEST_F(DailyLoginServiceTest, WithoutTheServerTheGamesClockSaysWhichDaysAreClaimed) {
    player.DailyLoginMonths.Set(DailyLoginService::MonthKey(Kiln::DateTime(2030, 3, 1)), 24);
    EXPECT_TRUE(calendar.IsClaimed(24)) << "before the first response";
    SetDate(2030, 3, 31);
    game.time.Advance(31 * 24 * 3600);
    calendar.UpdateTimeFromServer();
    server.answers.Publish({ServerTimeResultKind::InvalidResponse});
    EXPECT_FALSE(calendar.IsClaimed(1)) << "in April";
    EXPECT_FALSE(calendar.ClaimAvailable.Value());
}

TEST_F(DailyLoginServiceTest, NewCropsAreAnnouncedForAMonthWhoseLastDayCanBeReached) {
    const struct {
        int month, day, claimed;
        const char* crop;
        int next;
    } cases[] = {
        {11, 7, 0, "Unicorns", 11},   {11, 8, 0, "Unicorns", 2}, {11, 8, 1, "Unicorns", 11},
        {11, 30, 23, "Unicorns", 11}, {12, 9, 0, "Clovers", 1},  {12, 9, 0, "Honeybees", 3},
    };
    for (const auto& [month, day, claimed, crop, next] : cases) {
        player.DailyLoginMonths.Set(DailyLoginService::MonthKey(Kiln::DateTime(2030, month, day)), claimed);
        SetDate(2030, month, day);
        EXPECT_EQ(calendar.NextMonthWith(crop).ToProperty().Value(), next)
            << crop << ' ' << month << ' ' << day;
    }
}

TEST_F(DailyLoginServiceTest, TheNewCropIsForSaleUntilItsDayComes) {
    const auto isForSale = [this](int claimed, bool isClaimedToday) {
        player.DailyClaimedTimeStamp.Set(Kiln::DateTime(2030, 1, isClaimedToday ? 25 : 24).Ticks());
        player.DailyLoginStep.Set(claimed);
        SetDate(2030, 1, 25);
        return calendar.CanBuyThisMonthsCrop();
    };
    EXPECT_TRUE(isForSale(22, false));
    EXPECT_FALSE(isForSale(23, false));
    EXPECT_TRUE(isForSale(23, true));
    EXPECT_FALSE(isForSale(24, true));
}

TEST_F(DailyLoginServiceTest, ALatePaymentDoesNotOfferABoughtCropAgain) {
    SetDate(2030, 1, 5);
    const int january = DailyLoginService::MonthKey(Kiln::DateTime(2030, 1, 5));
    const auto turkeys = std::make_shared<IAPItem>(*DailyLoginService::NewCropOffer());
    turkeys->Reward.PlotName = "Turkeys";
    const auto isForSaleAfter = [&](int monthPaid) {
        game.Get<IAPManager>().IAPCompleted.Publish({.Item = turkeys, .CalendarMonth = monthPaid});
        return calendar.CanBuyThisMonthsCrop();
    };
    EXPECT_TRUE(isForSaleAfter(january - 1));
    EXPECT_FALSE(isForSaleAfter(january));
    EXPECT_FALSE(isForSaleAfter(january - 1));
    SetDate(2030, 2, 1);
    EXPECT_TRUE(calendar.CanBuyThisMonthsCrop());
}

TEST_F(DailyLoginServiceTest, ACropBoughtOnAnotherDeviceIsNotOfferedAgain) {
    const auto isForSale =
        calendar.DaysChanged().Map([this](bool) { return calendar.CanBuyThisMonthsCrop(); }).ToProperty();
    SetDate(2030, 1, 5);
    EXPECT_TRUE(isForSale.Value());
    CardData::Of(player.CardDatas, calendar.BuyCropName())->CardLevels.Set(CardLevel::Bronze);
    game.Get<IAPManager>().IAPCompleted.Publish({.Item = DailyLoginService::NewCropOffer()});
    EXPECT_FALSE(isForSale.Value());
}

TEST_F(DailyLoginServiceTest, TheNewCropsDayHasAFrameOfItsOwnWhileTheCropIsForSale) {
    game.Get<UIState>().MenuOpen.Set(Menu::dailyLoginMenu);
    game.Wait(0.5);
    const auto& lastDay =
        *game.phone.engine.world.Find("dailyLoginMenu(Clone)/panel/days")->Children().back();
    const auto& frame = lastDay.FindChild("day/frame")->Get<Kiln::Image>()->GetPicture();
    for (const auto& [month, usual] : {std::pair(3, "calendar/last"), {12, "calendar/xmas"}}) {
        const Kiln::DateTime date(2030, month, 5);
        game.Get<DailyLoginService>().CurrentDateTime.Set(date);
        EXPECT_EQ(frame.name, "calendar/crop") << month;
        player.CropOfferPurchasedMonthKey.Set(DailyLoginService::MonthKey(date));
        EXPECT_EQ(frame.name, usual) << month;
    }
}

} // namespace Quorvel::Tillwick
