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

// A reward that the player got from the calendar.
struct DailyRewardNotificationData {
    std::string ImgPrefab;
    bool NewCrop = false; // the player had nothing of this crop before
    bool Purchased = false;
    Tillwick::RewardGiven RewardGiven;
};

// The calendar: 24 rewards each month, claimed in order and one a day. A day begins at the player's midnight.
// The time comes from a server, so setting the device's clock brings no extra days.
//
// Some months end with a new crop, which the player can also buy early, once, on the main farm.
class DailyLoginService : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    DailyLoginService(GameService& game, RewardService& rewards, const GachaService& gacha,
                      const IAPManager& store, IServerTimeFetcher& serverTime,
                      const IConnectivityService& connection)
        : _game(game), _rewards(rewards), _gacha(gacha), _store(store), _serverTime(serverTime),
          _connection(connection) {}
    void Initialize() override;

    Kiln::Property<SyncStatus> TimeSyncStatus{SyncStatus::NotSynced};
    // DateAt the time server's last response. If that is missing, or the last request failed, DateAt the time
    // of the game's clock.
    Kiln::Property<Kiln::DateTime> CurrentDateTime;
    Kiln::Derived<bool> ClaimAvailable{false};
    Kiln::Property<int> CurrentSelected{1}; // the day that the player looks at
    const Kiln::Subject<DailyRewardNotificationData> DailyClaimed;
    // Sends whenever the days may have changed, and on subscription.
    Kiln::Stream<bool> DaysChanged() const;

    // Returns the player's date at this UTC time. It is never before the last claim, not even after a flight
    // to the west.
    Kiln::DateTime DateAt(Kiln::DateTime utc) const;

    // Requests the server's time, unless a request is in progress.
    void UpdateTimeFromServer();
    // The same, but only if the last response is missing or old.
    void RefreshTime();

    // Selects the next day to claim.
    void SelectNextDay();
    // Pays the selected day's reward, if it can be claimed now.
    void ClaimReward();
    bool CanClaim(int day) const;
    bool IsClaimed(int day) const;
    // The number of days until this day can be claimed, and whether that is still in this month.
    int DaysUntil(int day) const;
    bool IsWithinReach(int day) const;

    DailyRewardItem ItemOf(int day) const { return _table.Of(day, CurrentDateTime.Value().Month()); }
    // Whether the reward is special: pieces of a card, or a profit booster.
    static bool IsCoolDailyReward(const Reward& reward);
    // Whether the day brings a crop that is in no shoebox, and of which the player has nothing yet.
    bool IsNewCrop(int day) const;
    // The next month in which the player can claim this new crop, or 0 if none brings it.
    Kiln::Stream<int> NextMonthWith(const std::string& newCrop) const;
    // The text key of a month's name.
    static std::string MonthNameKey(int month);

    static constexpr const char* NewPlotIAPid = "com.quorvel.brusk.bundle.levelup4";
    // The store item that brings the new crop at once, or null.
    static std::shared_ptr<const IAPItem> NewCropOffer();
    bool CanBuyThisMonthsCrop() const;
    std::string BuyCropName() const; // the crop of the last day
    void BuyNewCropDirectly();
    // A number for the month, which keeps growing across years.
    static std::int32_t MonthKey(Kiln::DateTime date) { return date.Year() * 12 + date.Month(); }

private:
    void ThisMonthsNewCropBought(const IAPTransactionState& purchase);
    Kiln::Stream<bool> OnceReachable() const;
    void TakeTime(const ServerTimeResult& result);
    void UpdateTimeIn(Kiln::TimeSpan delay);
    Kiln::DateTime ClaimedDateTime() const;
    int DaysClaimed() const; // in this month
    // Saves how many days were claimed in the month of the last claim, so that a wrong date can't reset them.
    void RememberMonth();
    // Sets the saved number of claimed days to that of the current month.
    void CheckDailyLoginPlayerData();

    GameService& _game;
    RewardService& _rewards;
    const GachaService& _gacha;
    const IAPManager& _store;
    IServerTimeFetcher& _serverTime;
    const IConnectivityService& _connection;

    const DailyRewards _table = DailyRewards::Read();
    std::int64_t _lastFetchedTimeTics = 0; // by the game's clock
    Kiln::Subscription _request;
    Kiln::Subscription _nextUpdate; // after midnight, or sooner if the last request failed
};

} // namespace Quorvel::Tillwick
