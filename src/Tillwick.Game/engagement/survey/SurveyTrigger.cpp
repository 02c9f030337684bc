#include "Tillwick.Game/engagement/survey/SurveyTrigger.h"

#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"
#include "Tillwick.Game/engagement/survey/SurveyEligibilityReport.h"
#include "Tillwick.Game/engagement/survey/SurveyGameContext.h"
#include "Tillwick.Game/engagement/survey/SurveyMoments.h"
#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"
#include "Tillwick.Game/engagement/survey/SurveyRunState.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/UserActivityMonitor.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

// Whether this menu cancels the survey, because the player has something else to do now. All others only
// delay it.
static bool TurnsAway(const Menu& menu) {
    switch (menu.MenuId) {
    case MenuId::CouponDiscovery:
    case MenuId::CouponActivated:
    case MenuId::ChainOfferPopup:
    case MenuId::GemOfferPopup:
    case MenuId::NoAdsOfferPopup:
        return true;
    case MenuId::EventFarmStatusFullScreen:
    case MenuId::ClaimEventRewardsFullScreen:
    case MenuId::EventFarmFailedOfferPopup:
    case MenuId::EventGoalGompletedOverlay:
    case MenuId::FarmerCareerTutorialPopup:
        return false;
    default:
        return menu.MenuType == MenuType::FullScreen;
    }
}

void SurveyTrigger::Initialize() {
    _listening = _moments.Moments.Subscribe([this](SurveyMoment) {
        if (_context.IsMainLocation() && !_presenter.IsPresenting() && PassesQuickCheck()) BeginSettling();
    });
}

void SurveyTrigger::Dispose() {
    _listening.End();
    _attempt.End();
}

SurveyEligibilityInput SurveyTrigger::ReadInput() const {
    return _context.ReadEligibilityInput(_survey, _runState.HasExposedThisRun);
}

// Only checks reasons that will still apply in a minute. The others are checked when the survey would open.
bool SurveyTrigger::PassesQuickCheck() const {
    using enum SurveyBlockReason;
    const auto input = ReadInput();
    return std::ranges::none_of(
        std::array{AlreadyExposedThisRun, LinkClicked, DisplayLimitReached, CooldownActive},
        [&](auto reason) { return SurveyEligibility::Blocks(reason, _survey, input); });
}

void SurveyTrigger::BeginSettling() {
    auto& timers = Kiln::MainThreadUnscaled();
    const auto asTrue = [](const auto&) { return true; };
    const auto turnedAway = Kiln::Merge(
        Kiln::Timer(SettleDeadline, timers).Map(asTrue), UserActivityMonitor::FocusChanged(),
        _uiState.MenuOpen.Skip(1).Filter([](const auto& menu) { return TurnsAway(*menu); }).Map(asTrue));
    const auto pauses = Kiln::Merge<bool>(_slot.IsMenuSlotFree, UserActivityMonitor::Input())
                            .Debounce(QuietWindow, timers)
                            .First([this](bool) { return _slot.IsMenuSlotFree.Value(); });
    _attempt = pauses.TakeUntil(turnedAway).Subscribe([this](bool) { BeginIdle(); });
}

// The popup stays due until the player does something, because PopupHost may have to wait for the farm.
// PopupHost counts it as opened even if the presenter then refuses, so it is only due for players who may be
// asked.
void SurveyTrigger::BeginIdle() {
    using enum SurveyBlockReason;
    using SurveyEligibility::Evaluate;
    const auto disturbed = Kiln::Merge<bool>(
        UserActivityMonitor::Input(), UserActivityMonitor::FocusChanged(), _slot.IsMenuSlotFree.Skip(1));
    const auto isIdle = Kiln::Timer(_survey.IdleDuration, Kiln::MainThreadUnscaled())
                            .Map([this](std::int64_t) { return Evaluate(_survey, ReadInput()) == None; })
                            .TakeUntil(disturbed);
    const auto isOver = disturbed.First().Map([](bool) { return false; });
    _attempt = _popups.Ask({.Name = "Survey",
                            .Urgency = PopupUrgency::Question,
                            .IsDue = Kiln::Merge(isIdle, isOver),
                            .Open = [this] { _presenter.TryPresent(); }});
}

std::string SurveyTrigger::DescribeEligibility() const {
    return SurveyEligibilityReport::Describe(_survey, ReadInput());
}

} // namespace Quorvel::Tillwick
