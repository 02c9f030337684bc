/*
 * Runs the login calendar: the current date, the days claimed, and the sale of the month's new
 * crop. The server's time is fetched once there is a connection, on resume and again after
 * midnight. TakeTime then sets the date, brings the saved progress into line and marks the sync as
 * successful, which lets ClaimAvailable become true. ClaimReward and ThisMonthsNewCropBought both
 * publish DailyClaimed for the views. Claims are counted per month in DailyLoginMonths, and
 * DailyLoginStep is matched to the current month's count.
 */
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SavedTimes.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyLoginService> listed;

void DailyLoginService::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyLoginService>(info)
        .Member("ClaimAvailable", &DailyLoginService::ClaimAvailable)
        .Operation("BuyNewCropDirectly", &DailyLoginService::BuyNewCropDirectly);
}

void DailyLoginService::Initialize() {
    const auto& player = _game.Player;
    ClaimAvailable.Follow(Kiln::CombineLatest(
        player.DailyClaimedTimeStamp, player.DailyLoginStep, CurrentDateTime, TimeSyncStatus,
        [this](std::int64_t, std::int32_t, Kiln::DateTime now, SyncStatus status) {
            // DaysClaimed reads DailyLoginMonths, which is not among the four inputs. A change
            // there is noticed only when one of the inputs changes too.
            return status == SyncStatus::Success && DaysClaimed() < DailyRewards::MAX_STEPS &&
                   ClaimedDateTime() != now;
        }));
    // Without the server's date, the game's clock says which days are claimed. None can be claimed meanwhile.
    _game.Farm->Add(
        Kiln::CombineLatest(TimeSyncStatus, Kiln::Interval(60).StartWith(0),
                            [](SyncStatus status, std::int64_t) {
                                // While a fetch runs or after one has succeeded, the game's clock
                                // leaves the date alone.
                                return status == SyncStatus::NotSynced || status == SyncStatus::Fail;
                            })
            .Filter(RXExt::IsTrue)
            .Subscribe([this](bool) { CurrentDateTime.Set(DateAt(_game.timeService.NowUTC())); }));
    _game.Farm->Add(Kiln::Merge(OnceReachable(), ApplicationResumeSignal::WhenApplicationResumed())
                        .Subscribe([this](bool) { UpdateTimeFromServer(); }));
    // Only purchases that carry a calendar month pass. DailyCropBuyMenu::BuyReward fills it in.
    _game.Farm->Add(
        _store.IAPCompleted.Filter([](const auto& purchase) { return purchase.CalendarMonth > 0; })
            .Subscribe([this](const auto& purchase) { ThisMonthsNewCropBought(purchase); }));
}

// Time

Kiln::Stream<bool> DailyLoginService::OnceReachable() const {
    return _connection.InternetConnectionAvailable().First(RXExt::IsTrue);
}

void DailyLoginService::UpdateTimeFromServer() {
    // One fetch at a time: a resume during a running fetch starts no second one.
    if (TimeSyncStatus.Value() == SyncStatus::Syncing) return;
    TimeSyncStatus.Set(SyncStatus::Syncing);
    _request = _serverTime.Fetch().First().Subscribe([this](const auto& result) { TakeTime(result); });
}

void DailyLoginService::RefreshTime() {
    constexpr auto lasts = 10 * Kiln::ticksPerMinute;
    // A result counts as fresh for ten minutes by the game's clock. After 9 minutes it is kept,
    // after 11 it is fetched again.
    const bool isFresh = _game.timeService.NowUTC().Ticks() - _lastFetchedTimeTics <= lasts;
    if (TimeSyncStatus.Value() != SyncStatus::Success || !isFresh) UpdateTimeFromServer();
}

void DailyLoginService::TakeTime(const ServerTimeResult& result) {
    if (result.Kind != ServerTimeResultKind::Success) {
        // After a failure the next try comes in five minutes, once there is a connection.
        UpdateTimeIn(Kiln::TimeSpan::FromMinutes(5));
        return TimeSyncStatus.Set(SyncStatus::Fail);
    }
    _lastFetchedTimeTics = _game.timeService.NowUTC().Ticks();
    // Must come before the claimed date and the step are changed below, as it files the saved step
    // under the month of the saved date.
    RememberMonth();
    const Kiln::DateTime now(result.ServerTicks);
    _game.Player.DailyClaimedTimeStamp.Set(SavedTimes(now).LimitDay(ClaimedDateTime()).Ticks());
    CurrentDateTime.Set(DateAt(now));
    // Needs the new date, because the days claimed are looked up by its month. The selection in
    // turn needs the corrected count.
    CheckDailyLoginPlayerData();
    SelectNextDay();
    // Set last, so no day can be claimed while the date and the progress are still being updated.
    TimeSyncStatus.Set(SyncStatus::Success);

    const auto tomorrow = _game.timeService.GetBeginningOfDay(now) + Kiln::TimeSpan::FromDays(1);
    // The extra second puts the next fetch just past midnight. With one hour left of the day, the
    // delay is 3601 seconds.
    UpdateTimeIn(Kiln::Engine::Current().clock.ToUtc(tomorrow) - now + Kiln::TimeSpan::FromSeconds(1));
}

void DailyLoginService::UpdateTimeIn(Kiln::TimeSpan delay) {
    _nextUpdate = Kiln::Timer(delay.TotalSeconds())
                      .SwitchMap([this](std::int64_t) { return OnceReachable(); })
                      .Subscribe([this](bool) { UpdateTimeFromServer(); });
}

Kiln::DateTime DailyLoginService::DateAt(Kiln::DateTime utc) const {
    // The date never falls behind the last claim. If the 5th is claimed and the clock says the
    // 3rd, the result is the 5th, which then counts as claimed today.
    return std::max(_game.timeService.GetBeginningOfDay(utc), ClaimedDateTime());
}

Kiln::DateTime DailyLoginService::ClaimedDateTime() const {
    const auto ticks = _game.Player.DailyClaimedTimeStamp.Value();
    // The saved ticks are forced into the valid range before a DateTime is made of them, and the
    // time of day is dropped so that dates can be compared.
    return Kiln::DateTime(std::clamp<std::int64_t>(ticks, 0, Kiln::DateTime::maxTicks)).Date();
}

// Days

Kiln::Stream<bool> DailyLoginService::DaysChanged() const {
    // The values are only a signal and are true each time; listeners read the new state from the
    // service.
    const auto& player = _game.Player;
    const auto days = Kiln::CombineLatest(
        ClaimAvailable, player.DailyLoginStep, CurrentDateTime, player.CropOfferPurchasedMonthKey,
        [](bool, std::int32_t, Kiln::DateTime, std::int32_t) { return true; });
    // A payment of another device brings the new crop without its month.
    return Kiln::Merge(days, _store.IAPCompleted.Map([](const auto&) { return true; }));
}

// A month without an entry counts as 0 days, which is how the calendar starts over each month.
int DailyLoginService::DaysClaimed() const {
    const auto* days = _game.Player.DailyLoginMonths.Find(MonthKey(CurrentDateTime.Value()));
    return days ? *days : 0;
}

void DailyLoginService::RememberMonth() {
    const int days = _game.Player.DailyLoginStep.Value();
    // A step of 0 is not stored, so it cannot overwrite a month's count.
    if (days > 0) _game.Player.DailyLoginMonths.Set(MonthKey(ClaimedDateTime()), days);
}

// Days are claimed in order without gaps, so one number is enough: with 5 claimed, days 1 to 5 are
// done and only day 6 can be next.
bool DailyLoginService::IsClaimed(int day) const { return day <= DaysClaimed(); }

bool DailyLoginService::CanClaim(int day) const { return ClaimAvailable.Value() && day == DaysClaimed() + 1; }

// With 5 days claimed, day 6 is 1 day away if the fifth was claimed today, and 0 days away if
// today's claim is still open.
int DailyLoginService::DaysUntil(int day) const {
    const bool isClaimedToday = ClaimedDateTime() == CurrentDateTime.Value();
    return day - DaysClaimed() - (isClaimedToday ? 0 : 1);
}

bool DailyLoginService::IsWithinReach(int day) const {
    const auto now = CurrentDateTime.Value();
    // Compares the days needed with the days left in the month. On the 10th of a 30-day month, a
    // day up to 20 days away can be reached.
    return DaysUntil(day) <= now.DaysInMonth() - now.Day();
}

void DailyLoginService::SelectNextDay() {
    // Stays on the last day once all are claimed.
    CurrentSelected.Set(std::min(DaysClaimed() + 1, DailyRewards::MAX_STEPS));
}

bool DailyLoginService::IsCoolDailyReward(const Reward& reward) {
    return reward.isCropReward() || reward.Type == RewardType::multiplyGlobal;
}

bool DailyLoginService::IsNewCrop(int day) const {
    const auto reward = ItemOf(day).Reward;
    if (!reward.isCropReward() || IsClaimed(day)) return false;
    const auto& newCrops = _gacha.DailyRewardCropsExcludeFromGacha;
    // The list is checked first, so the name is dereferenced only when it matched an entry.
    return std::ranges::count(newCrops, reward.PlotName) > 0 &&
           CardData::Of(_game.Player.CardDatas, *reward.PlotName)->CardLevels.Value() == CardLevel::Locked;
}

Kiln::Stream<int> DailyLoginService::NextMonthWith(const std::string& newCrop) const {
    // Copies the crop's name, because the stream is used after this call has returned. The search
    // starts with this month while its last day can be reached, and otherwise with the one after.
    const auto find = [this, newCrop](bool) {
        const int month = CurrentDateTime.Value().Month();
        return _table.NextMonthWith(newCrop, IsWithinReach(DailyRewards::MAX_STEPS) ? month : month + 1);
    };
    return DaysChanged().Map(find).Distinct();
}

std::string DailyLoginService::MonthNameKey(int month) {
    // Only the month's full name is used, so year and day are fillers. The month must be from 1 to
    // 12.
    return "dailylogin.Main.Month." + Kiln::DateTime(1, month, 1).ToString("MMMM");
}

void DailyLoginService::ClaimReward() {
    const int day = CurrentSelected.Value();
    if (!CanClaim(day)) return;
    auto& player = _game.Player;
    const auto [picture, reward] = ItemOf(day);
    const auto crop = reward.isCropReward() ? reward.PlotName.value_or("") : "";
    // Read before anything is given or stored, since a claimed day no longer counts as a new crop.
    const bool isNew = IsNewCrop(day);
    // A newer table may name a crop that this version lacks. The day still counts as claimed.
    const bool isKnown = crop.empty() || CardData::Find(player.CardDatas, crop);
    // Published while the selection is still on this day, as the calendar item's claim animation
    // checks that.
    if (isKnown)
        DailyClaimed.Publish(
            {.ImgPrefab = picture,
             .NewCrop = isNew,
             .RewardGiven = _rewards.GiveReward(
                 {.Reward = reward, .IncomeType = IncomeType::DailyLogin, .CropName = crop})});
    // Stored before the two properties below, because setting them makes ClaimAvailable count the
    // days again.
    player.DailyLoginMonths.Set(MonthKey(CurrentDateTime.Value()), day);
    player.DailyClaimedTimeStamp.Set(CurrentDateTime.Value().Ticks());
    player.DailyLoginStep.Set(day);
    SelectNextDay();
}

void DailyLoginService::CheckDailyLoginPlayerData() {
    const int claimed = DaysClaimed();
    auto& saved = _game.Player.DailyLoginStep;
    // Avoids a needless change and log entry when the step already fits the month.
    if (saved.Value() == claimed) return;
    Debuggable::debug(*this, "Clearing players current daily login progress due to month or year changing, "
                             "or ClaimedDateTime being in the future.");
    saved.Set(claimed);
}

// Purchase of the new crop

std::shared_ptr<const IAPItem> DailyLoginService::NewCropOffer() { return IAPManager::Find(NewPlotIAPid); }

// The month's new crop is the reward of the last day; the name is empty if that reward has none.
std::string DailyLoginService::BuyCropName() const {
    return ItemOf(DailyRewards::MAX_STEPS).Reward.PlotName.value_or("");
}

// Returns false once the player can claim the crop for free. On an event's farm, the offer's coins and hours
// would end with the event.
bool DailyLoginService::CanBuyThisMonthsCrop() const {
    const bool isBought =
        _game.Player.CropOfferPurchasedMonthKey.Value() == MonthKey(CurrentDateTime.Value());
    const int lastDay = DailyRewards::MAX_STEPS;
    // IsNewCrop also rules out a crop that was claimed or is already unlocked.
    return _game.IsMainLocation() && NewCropOffer() && !isBought && IsNewCrop(lastDay) && !CanClaim(lastDay);
}

void DailyLoginService::BuyNewCropDirectly() {
    // Checks again on its own, so a call at the wrong time opens nothing.
    if (CanBuyThisMonthsCrop()) _game.UI->Overlay("DailyCropBuyMenu").SetActive(true);
}

// A payment may arrive months later, and must not replace a newer purchase.
void DailyLoginService::ThisMonthsNewCropBought(const IAPTransactionState& purchase) {
    auto& month = _game.Player.CropOfferPurchasedMonthKey;
    // The larger month key is kept: with 7 stored, a late payment for 5 leaves 7.
    month.SetAndNotify(std::max(month.Value(), purchase.CalendarMonth));
    auto reward = ItemOf(DailyRewards::MAX_STEPS).Reward;
    // The crop comes from the purchase and not from the current table, which may already name
    // another month's crop. The type and amount are those of the current last day.
    reward.PlotName = purchase.Item->Reward.PlotName;
    DailyClaimed.Publish({.ImgPrefab = reward.PlotName.value_or(""),
                          .NewCrop = true,
                          .Purchased = true,
                          .RewardGiven = {.Reward = reward,
                                          .Source = IncomeType::Iap,
                                          .PlotName = reward.PlotName.value_or("")}});
}

} // namespace Quorvel::Tillwick
