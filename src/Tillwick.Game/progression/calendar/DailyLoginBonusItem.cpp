/*
 * Shows one day of the login calendar and keeps it up to date. Show binds the item to its day and
 * subscribes to the service; after that Refresh redraws it whenever the days change. The selection
 * is shared through the service's CurrentSelected: Select writes it, each item compares it with
 * its own day, and ClaimReward claims the day it holds.
 */
#include "Tillwick.Game/progression/calendar/DailyLoginBonusItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyLoginBonusItem> listed;

static constexpr Kiln::Colour pastColour{1, 1, 1, 0.5F};

void DailyLoginBonusItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyLoginBonusItem>(info)
        .Field("Frame", &DailyLoginBonusItem::_frame)
        .Field("Picture", &DailyLoginBonusItem::_picture)
        .Field("DayText", &DailyLoginBonusItem::_dayText)
        .Field("RewardText", &DailyLoginBonusItem::_rewardText)
        .Field("ClaimedIcon", &DailyLoginBonusItem::_claimedIcon)
        .Field("SelectedFrame", &DailyLoginBonusItem::_selectedFrame)
        .Field("Tomorrow", &DailyLoginBonusItem::_tomorrow)
        .Field("XmasIcon", &DailyLoginBonusItem::_xmasIcon)
        .Field("XmasStar", &DailyLoginBonusItem::_xmasStar)
        .Operation("Select", &DailyLoginBonusItem::Select);
}

// Call it once per item, as each call adds another set of subscriptions. The day is stored first
// because the handlers read it.
void DailyLoginBonusItem::Show(int day) {
    _day = day;
    _dayText->SetText(std::to_string(day));
    Add(_service->CurrentSelected.Subscribe(
        [this](int selected) { _selectedFrame->SetActive(selected == _day); }));
    Add(_service->DaysChanged().Subscribe([this](bool) { Refresh(); }));
    Add(_service->DailyClaimed
            .Filter([this](const auto& claimed) {
                // Only the item of the claimed day plays the animation, and a purchase plays none.
                // This relies on ClaimReward publishing before it moves the selection to the next
                // day.
                return !claimed.Purchased && _service->CurrentSelected.Value() == _day;
            })
            .Subscribe([this](const auto&) { Get<Kiln::Animator>()->Play("LoginItemClaim"); }));
    // The claim is checked after the one-frame delay, so the animation goes by the state at that
    // moment and not when the item was enabled.
    if (day == DailyRewards::MAX_STEPS) // the last day is animated until it is claimed
        Add(RXExt::WhenEnabled(Kiln::Just(true), Object())
                .DelayFrames(1)
                .Filter([this](bool) { return !_service->IsClaimed(_day); })
                .Subscribe([this](bool) { Get<Kiln::Animator>()->Play("LoginItemLastDay"); }));
}

void DailyLoginBonusItem::Select() {
    _service->CurrentSelected.Set(_day);
    Get<Kiln::Animator>()->Play("LoginItemBounce");
}

// Everything shown is worked out afresh from the service, so no earlier state of the item matters.
void DailyLoginBonusItem::Refresh() {
    const auto [picture, reward] = _service->ItemOf(_day);
    const bool isClaimed = _service->IsClaimed(_day);
    _frame->SetPicture(FrameFor(reward));
    _picture->SetPicture({picture});
    _picture->SetColour(isClaimed ? pastColour : Kiln::Colour());
    // A claimed day shows its icon in place of the amount.
    _rewardText->SetText(isClaimed ? "" : getRewardText(reward));
    _claimedIcon->SetActive(isClaimed);
    _xmasIcon->SetActive(!isClaimed && IsDecember());
    _xmasStar->SetActive(DailyLoginService::IsCoolDailyReward(reward));
    // Needs a claim made today, since otherwise the next day counts as 0 days away. On the 30th of
    // a 30-day month the mark stays off, because the next day is 1 away and 0 days are left.
    _tomorrow->SetActive(!isClaimed && _service->DaysUntil(_day) == 1 && _service->IsWithinReach(_day));
}

bool DailyLoginBonusItem::IsDecember() const { return _service->CurrentDateTime.Value().Month() == 12; }

// The first match wins: claimed, new crop, December, last day, then cool or ordinary. In December
// the last two frames are therefore not used.
Kiln::Picture DailyLoginBonusItem::FrameFor(const Reward& reward) const {
    if (_service->IsClaimed(_day)) return {"calendar/past"};
    const bool isLast = _day == DailyRewards::MAX_STEPS;
    // The last day keeps the crop frame only while the crop can be bought, and other days while
    // their crop is new to the player.
    if (isLast ? _service->CanBuyThisMonthsCrop() : _service->IsNewCrop(_day)) return {"calendar/crop"};
    if (IsDecember()) return {"calendar/xmas"};
    if (isLast) return {"calendar/last"};
    return {DailyLoginService::IsCoolDailyReward(reward) ? "calendar/cool" : "calendar/coming"};
}

std::string DailyLoginBonusItem::getRewardText(const Reward& reward) const {
    // A crop the player does not have yet is announced as new, without the number of pieces.
    if (_service->IsNewCrop(_day)) return _texts->Text("dailylogin.LoginItem.NewText");
    return RewardView::GetRewardAmountText(reward, *_player);
}

} // namespace Quorvel::Tillwick
