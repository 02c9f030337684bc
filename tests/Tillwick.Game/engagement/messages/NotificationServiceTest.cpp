#include "Tillwick.Game/engagement/messages/NotificationService.h"

#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/engagement/messages/INotificationPlugin.h"
#include "Tillwick.Game/engagement/messages/WeatherMessages.h"
#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/KeysAsTexts.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

class NotificationServiceTest : public testing::Test {
protected:
    static constexpr double hour = 3600, day = 24 * hour;

    // Returns the messages that would come if the player left now, and after how many seconds.
    std::vector<std::pair<double, std::string>> Messages() {
        auto& engine = game.phone.engine;
        engine.SetPaused(true);
        const auto now = engine.clock.UtcNow();
        std::vector<std::pair<double, std::string>> messages;
        for (const auto& [at, text, picture] :
             MessageFile::Read(Kiln::ApplicationFacts::Current().dataPath).pending)
            messages.emplace_back(std::ceil((at - now).TotalSeconds()), text);
        engine.SetPaused(false);
        game.Wait(0.1);
        return messages;
    }
    // Returns the seconds until a message with these words, or -1.
    double TimeOf(const std::string& words) {
        for (const auto& [seconds, text] : Messages())
            if (text.find(words) != std::string::npos) return seconds;
        return -1;
    }

    RunningGame game{SkipTutorial};
    PlayerData& player = game.Get<PlayerData>();
    const CleanLog log;
};

TEST_F(NotificationServiceTest, MessagesComeOnlyIfWantedAndNotDuringPlay) {
    EXPECT_THAT(Messages(), testing::IsEmpty());
    player.NotificationDecision.Set(true);
    EXPECT_THAT(Messages(), testing::Not(testing::IsEmpty()));
    const auto& folder = Kiln::ApplicationFacts::Current().dataPath;
    EXPECT_FALSE(std::filesystem::exists(folder + "/messages.json"));

    // A game that was killed in the background leaves its messages behind.
    MessageFile{{{game.Get<ITimeService>().NowUTC(), "The rain is over", ""}}}.Write(folder);
    game.phone.engine.scenes.Load("Preloader");
    game.Wait(8);
    EXPECT_FALSE(std::filesystem::exists(folder + "/messages.json"));
}

TEST_F(NotificationServiceTest, AnnouncesWhatHappensDuringTimeAway) {
    player.NotificationDecision.Set(true);
    const auto now = game.Get<ITimeService>().NowUTC();
    auto& features = *player.Features;
    const auto& events = game.Get<EventCollectionRunner>();
    features.EventFarms.Set(true);
    game.Wait(1);
    ASSERT_EQ(events.GetActiveEvents().size(), 1U);
    const auto event = events.GetActiveEvents().front();
    const auto eventLeft = (event->Config->EndDate() - now).TotalSeconds();

    const auto reachAllGoals = [&] {
        for (const auto& goal : event->GetEventStateForEventRunner()->GoalStates)
            goal->CurrentAmount.Set(goal->TargetAmount);
    };
    const struct {
        std::function<void()> happen;
        std::string words;
        double seconds;
    } cases[] = {
        {[&] { player.RainTimer.Set(4 * hour); }, "The rain is over", 4 * hour - 30},
        {[&] { player.RainTimer.Set(200); }, "The rain is over", -1},
        {[&] { player.BirdTimestamp.Set((now + Kiln::TimeSpan::FromHours(2)).Ticks()); }, "little bird",
         2 * hour},
        {[&] { player.RainbowTimer.Set(hour); }, "stays for 20 more minutes", hour - 20 * 60},
        {[&] {}, "one hour left for your goals", -1},
        {[&] { event->MarkEventParticipated(); }, "Sunny island: one hour left", eventLeft - hour},
        {[&] {}, "The holiday farm is open, with", -1},
        {reachAllGoals, "one hour left for your goals", -1},
        {[&] {}, "rewards are home", eventLeft},
        {[&] { features.EventFarms.Set(false); }, "rewards are home", -1},
    };
    for (const auto& [happen, words, seconds] : cases) {
        happen();
        EXPECT_NEAR(TimeOf(words), seconds, 5) << words;
    }
    EXPECT_LE(Messages().back().first, 90 * day);
}

TEST_F(NotificationServiceTest, TheCalendarsMessagesComeAtThePlayersMidnight) {
    player.NotificationDecision.Set(true);
    player.Features->DailyLoginRewards.Set(true);
    auto& calendar = game.Get<DailyLoginService>();
    game.time.SetZone(14); // 02:00 on the 2nd
    Messages();            // coming back, the game asks for the date
    game.Wait(1);
    EXPECT_NEAR(TimeOf("ten minutes away"), 22 * hour - 600, 60);
    game.Wait(1);
    calendar.ClaimReward();
    EXPECT_NEAR(TimeOf("new present is waiting"), 22 * hour, 60);
    game.time.SetZone(-5); // 07:00 on the 1st
    EXPECT_NEAR(TimeOf("new present is waiting"), 41 * hour, 60);
}

TEST_F(NotificationServiceTest, MessagesGrowRarerDuringALongAbsence) {
    player.NotificationDecision.Set(true);
    player.Money.Set(1000);
    std::vector<int> days;
    std::set<std::string> texts;
    for (const auto& [seconds, text] : Messages())
        if (std::fmod(seconds, day) == 0 && texts.insert(text).second)
            days.push_back(static_cast<int>(seconds / day));
    EXPECT_THAT(days, testing::ElementsAre(1, 2, 3, 7, 14, 30));
}

TEST_F(NotificationServiceTest, RemindsOfACoupon) {
    player.NotificationDecision.Set(true);
    game.phone.engine.SetPaused(true);
    game.time.Advance(5 * day);
    game.phone.engine.SetPaused(false);
    game.Wait(10);
    auto& coupons = game.Get<CouponState>();
    ASSERT_TRUE(coupons.Current());
    EXPECT_EQ(TimeOf("coupon for more gems is waiting"), 4 * hour);
    coupons.Current()->EndUtc = game.Get<ITimeService>().NowUTC() + Kiln::TimeSpan::FromHours(5);
    EXPECT_NEAR(TimeOf("coupon for more gems is waiting"), 4 * hour - 300, 1) << "an hour left to claim it";
    ASSERT_TRUE(coupons.Claim());
    const auto left = (coupons.Current()->EndUtc - game.Get<ITimeService>().NowUTC()).TotalSeconds();
    EXPECT_NEAR(TimeOf("three more hours"), left - 3 * hour, 1);
    EXPECT_EQ(TimeOf("coupon for more gems is waiting"), -1);
}

// If there are too many messages, the last ones are dropped. The coupon's comes first.
TEST_F(NotificationServiceTest, ACouponReplacesLessImportantMessages) {
    struct Source : IMessageSource {
        Source(MessageType type, int count) : type(type), count(count) {}
        void AddTo(MessageList& messages) const override {
            for (int i = 0; i < count; ++i)
                messages.CreateDoneNotificationByType(type, Kiln::TimeSpan::FromHours(1));
        }
        MessageType type;
        int count;
    } coupon(MessageType::couponWaiting, 1), others(MessageType::generic, 40);
    const NotificationService service(player, game.Get<ILocalizationService>(),
                                      game.Get<INotificationPlugin>(), {&coupon, &others});
    const auto messages = service.GenerateLocalNotifications();
    ASSERT_EQ(messages.size(), 29U);
    EXPECT_EQ(messages.front().Type, MessageType::couponWaiting);
    EXPECT_EQ(log.Entries().back().text,
              "[Coupon] Notification budget full, dropped 12 tail notification(s)");
}

TEST_F(NotificationServiceTest, TheTableMayAddAReminderOfTheHungryBird) {
    const KeysAsTexts texts;
    const auto count = [&](int level) {
        player.BirdLevel.Set(level);
        MessageList list({{MessageType::bird, "Localnotifs.bird03"}}, texts);
        game.Get<WeatherMessages>().AddTo(list);
        return list.Messages().size();
    };
    EXPECT_EQ(count(0), 0U);
    EXPECT_EQ(count(2), 1U);
    EXPECT_EQ(count(6), 0U);
}

// Each text exists and fits its arguments.
TEST_F(NotificationServiceTest, EveryRowHasItsText) {
    MessageList list(LocalNotificationItem::ParseItems(), game.Get<ILocalizationService>());
    for (const auto& item : list.Items)
        list.Add(item, Kiln::TimeSpan::FromDays(1), {"1"});
    EXPECT_EQ(list.Messages().size(), list.Items.size());
}

} // namespace Quorvel::Tillwick
