#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/rewards/RewardGiven.h"
#include "Tillwick.Game/progression/calendar/DailyRewards.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {
class IConnectivityService;
}

namespace Quorvel::Tillwick {

class GachaService;
class GameService;
class IAPManager;
class IServerTimeFetcher;
class RewardService;
struct IAPItem;
struct IAPTransactionState;
struct ServerTimeResult;

enum class SyncStatus { NotSynced, Syncing, Success, Fail };

// What the player has got from the calendar.
struct DailyRewardNotificationData {
    std::string ImgPrefab;
    bool NewCrop = false; // nothing of the crop was there before
    bool Purchased = false;
    Tillwick::RewardGiven RewardGiven;
};

// The calendar: 24 days of each month bring something, one after the other and one a day. Which day it is
// says the time server, so that nobody gets ahead by setting the clock.
//
// Some months end with a new crop. Who doesn't want to wait for it can buy it, once.
class DailyLoginService : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    DailyLoginService(GameService& game, RewardService& rewards, const GachaService& gacha,
                      const IAPManager& store, IServerTimeFetcher& serverTime,
                      const IConnectivityService& connection)
        : _game(game), _rewards(rewards), _gacha(gacha), _store(store), _serverTime(serverTime),
          _connection(connection) {}
    void Initialize() override;

    const Kiln::Property<SyncStatus> TimeSyncStatus{SyncStatus::NotSynced};
    const Kiln::Property<Kiln::DateTime> CurrentDateTime; // as of the last answer
    Kiln::Derived<bool> ClaimAvailable{false};
    const Kiln::Property<int> CurrentSelected{1}; // the day that the player looks at
    const Kiln::Subject<DailyRewardNotificationData> DailyClaimed;
    // Whenever something about the days may be different, and at once.
    Kiln::Stream<bool> DaysChanged() const;

    // Asks what day it is, unless an answer is under way.
    void UpdateTimeFromServer();
    // The same if the last answer is missing or old.
    void RefreshTime();

    // Selects the next day to claim.
    void SelectNextDay() const;
    // Pays the selected day, if it is its turn.
    void ClaimReward();
    bool CanClaim(int day) const;
    bool IsClaimed(int day) const;
    // How many days it takes until it is the day's turn, and whether the month is long enough for that.
    int DaysUntil(int day) const;
    bool IsWithinReach(int day) const;

    DailyRewardItem ItemOf(int day) const { return _table.Of(day, CurrentDateTime.Value().Month()); }
    // Worth coming back for.
    static bool IsCoolDailyReward(const Reward& reward);
    // The day brings a crop that no shoebox holds, and of which the player has nothing yet.
    bool IsNewCrop(int day) const;
    // The next month that brings such a crop; 0 for all others.
    int NextMonthOf(const std::string& newCrop) const;
    // The key of a month's name.
    static std::string MonthNameKey(int month);

    static constexpr const char* NewPlotIAPid = "com.quorvel.brusk.bundle.levelup4";
    // What brings the new crop at once, or null.
    static std::shared_ptr<const IAPItem> NewCropOffer();
    bool CanBuyThisMonthsCrop() const;
    std::string BuyCropName() const; // of the last day
    void BuyNewCropDirectly();
    // Tells months of different years apart, and which is later.
    static std::int32_t MonthKey(Kiln::DateTime date) { return date.Year() * 12 + date.Month(); }

private:
    void ThisMonthsNewCropBought(const IAPTransactionState& purchase) const;
    Kiln::Stream<bool> OnceReachable() const;
    void TakeTime(const ServerTimeResult& result);
    Kiln::DateTime ClaimedDateTime() const;
    int DaysClaimed() const; // in this month
    // A date may be wrong for a while, also that of the last claim: what was claimed stays claimed in its
    // month.
    void RememberMonth() const;
    // Another month has days of its own.
    void CheckDailyLoginPlayerData() const;

    GameService& _game;
    RewardService& _rewards;
    const GachaService& _gacha;
    const IAPManager& _store;
    IServerTimeFetcher& _serverTime;
    const IConnectivityService& _connection;

    const DailyRewards _table = DailyRewards::Read();
    std::int64_t _lastFetchedTimeTics = 0; // by the game's clock
    Kiln::Subscription _request;
    Kiln::Subscription _midnight;
};

} // namespace Quorvel::Tillwick
