/*
 * Fills the calendar's menu with one item for each reward day and turns the state of
 * DailyLoginService into streams for the view. The service holds the selected day, the date and
 * the claims, and this component keeps no copy of them. Opening the menu selects a day and
 * refreshes the time. The streams then follow the service's status, selection and DaysChanged. A
 * claim goes to the service and comes back through DailyClaimed, which starts the flight of gems.
 */
#include "Tillwick.Game/progression/calendar/DailyLoginUIManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/progression/calendar/DailyLoginBonusItem.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyLoginUIManager> listed;

// The strings are separate from the C++ names, so renaming a method here leaves its registered
// name as it was.
void DailyLoginUIManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyLoginUIManager>(info)
        .Field("DailyMenuItemPrefab", &DailyLoginUIManager::_dailyMenuItemPrefab)
        .Field("DailyMenuContentNode", &DailyLoginUIManager::_dailyMenuContentNode)
        .Field("GemSlerps", &DailyLoginUIManager::_gemSlerps)
        .Member("LoadingTimeFromServer", &DailyLoginUIManager::LoadingTimeFromServer)
        .Member("FailedToLoadTimeFromServer", &DailyLoginUIManager::FailedToLoadTimeFromServer)
        .Member("SuccesfullyLoaded", &DailyLoginUIManager::SuccesfullyLoaded)
        .Member("MonthText", &DailyLoginUIManager::MonthText)
        .Member("CanClaim", &DailyLoginUIManager::CanClaim)
        .Member("ClaimButtonText", &DailyLoginUIManager::ClaimButtonText)
        .Member("BuyCropAvailable", &DailyLoginUIManager::BuyCropAvailable)
        .Member("NewCropPicture", &DailyLoginUIManager::NewCropPicture)
        .Operation("ClaimReward", &DailyLoginUIManager::ClaimReward);
}

// Creates the items in ascending order under the content node, because SlerpGems later finds a day
// by its position there.
void DailyLoginUIManager::OnCreated() {
    for (int day = 1; day <= DailyRewards::MAX_STEPS; ++day)
        _instantiator->Instantiate(_dailyMenuItemPrefab, *_dailyMenuContentNode)
            .Get<DailyLoginBonusItem>()
            ->Show(day);
    // The day is read from the selection when the notification arrives, so the gems start at the
    // right item only while the claimed day is still selected.
    Add(_service->DailyClaimed.Subscribe([this](const auto& claimed) {
        if (claimed.RewardGiven.Reward.Type == RewardType::addToGems)
            SlerpGems(_service->CurrentSelected.Value());
    }));
}

void DailyLoginUIManager::OnEnabled() {
    _service->SelectNextDay(); // a returning player looks for the next reward
    _service->RefreshTime();
}

// The status is captured by value, since the returned stream outlives this call.
static Kiln::Stream<bool> Is(const DailyLoginService& service, SyncStatus status) {
    return service.TimeSyncStatus.Map([status](SyncStatus now) { return now == status; });
}

Kiln::Stream<bool> DailyLoginUIManager::LoadingTimeFromServer() const {
    return Is(*_service, SyncStatus::Syncing);
}
Kiln::Stream<bool> DailyLoginUIManager::FailedToLoadTimeFromServer() const {
    return Is(*_service, SyncStatus::Fail);
}
Kiln::Stream<bool> DailyLoginUIManager::SuccesfullyLoaded() const {
    return Is(*_service, SyncStatus::Success);
}

// The date is read only when the status changes, so CurrentDateTime has to be set before the
// status becomes Success. In the other states a general title stands in for the month.
Kiln::Stream<std::string> DailyLoginUIManager::MonthText() const {
    return _service->TimeSyncStatus.Map([this](SyncStatus status) {
        const bool isKnown = status == SyncStatus::Success;
        return _texts->Text(isKnown
                                ? DailyLoginService::MonthNameKey(_service->CurrentDateTime.Value().Month())
                                : "dailylogin.Main.Title");
    });
}

// The bool from DaysChanged is only a signal. Since it also sends on subscription, the button has
// a state before anything changes.
Kiln::Stream<bool> DailyLoginUIManager::CanClaim() const {
    return Kiln::CombineLatest(_service->CurrentSelected, _service->DaysChanged(),
                               [this](int day, bool) { return _service->CanClaim(day); });
}

Kiln::Stream<std::string> DailyLoginUIManager::ClaimButtonText() const {
    return Kiln::CombineLatest(_service->CurrentSelected, _service->DaysChanged(),
                               [this](int day, bool) { return getClaimButtonText(day); });
}

Kiln::Stream<bool> DailyLoginUIManager::BuyCropAvailable() const {
    return _service->DaysChanged().Map([this](bool) { return _service->CanBuyThisMonthsCrop(); });
}

Kiln::Stream<Kiln::Picture> DailyLoginUIManager::NewCropPicture() const {
    return _service->DaysChanged().Map([this](bool) { return Kiln::Picture{_service->BuyCropName()}; });
}

// The order of the checks matters: the number of days is shown only for a day that is unclaimed,
// not claimable now and still within this month. If DaysUntil gives 3 for such a day, the text
// receives 3.
std::string DailyLoginUIManager::getClaimButtonText(int day) const {
    if (_service->IsClaimed(day)) return _texts->Text("dailylogin.Main.ClaimButton.Already");
    if (_service->CanClaim(day)) return _texts->Text("dailylogin.Main.ClaimButton");
    if (!_service->IsWithinReach(day)) return _texts->Text("dailylogin.Main.ClaimButton.Unavailable");
    return _texts->Text("dailylogin.Main.ClaimButton.Days", {_service->DaysUntil(day)});
}

// Day 1 is child 0 and day 24 is child 23. A day outside the children makes at() throw.
void DailyLoginUIManager::SlerpGems(int day) {
    const auto& days = _dailyMenuContentNode->Children();
    _gemSlerps->SlerpFromHud(days.at(static_cast<std::size_t>(day - 1))->transform.Position(), 8);
}

} // namespace Quorvel::Tillwick
