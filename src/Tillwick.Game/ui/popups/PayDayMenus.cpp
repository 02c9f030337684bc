/*
 * Opens and closes the pay day popups, which are overlays found by name in the UIManager, and
 * gives the button and the timer texts as streams. When a rewarded ad for pay day has been
 * watched, the popup it came from is replaced by the thanks, which goes through the PopupHost.
 */
#include "Tillwick.Game/ui/popups/PayDayMenus.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PayDayMenus> listed;

void PayDayMenus::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PayDayMenus>(info)
        .Member("ShowsButton", &PayDayMenus::ShowsButton)
        .Member("PayDayTimerText", &PayDayMenus::PayDayTimerText)
        .Member("PayDayTimerHud", &PayDayMenus::PayDayTimerHud)
        .Operation("OpenPayDayMenu", &PayDayMenus::OpenPayDayMenu)
        .Operation("ClosePayDayMenu", &PayDayMenus::ClosePayDayMenu)
        .Operation("ClosePayDayImminentMenu", &PayDayMenus::ClosePayDayImminentMenu)
        .Operation("ClosePayDaySuccesfullMenu", &PayDayMenus::ClosePayDaySuccesfullMenu);
}

PayDayMenus& PayDayMenus::Of(const GameService& game) {
    // The component sits on the parent of the pay day overlay, so moving that overlay in the scene
    // breaks this lookup.
    return *game.UI->Overlay(popup).Parent()->Get<PayDayMenus>();
}

void PayDayMenus::OnStart() {
    Add(_ads->RewardEarned()
            .Filter([](AdPlacement placement) { return placement == AdPlacement::payday; })
            .Subscribe([this](AdPlacement) {
                // Has to be asked before the call, which hides both popups. If the imminent one
                // isn't open, the ordinary one counts as the origin.
                OpenPayDaySuccesfullMenu(IsPayDayImminentMenuOpen() ? imminentPopup : popup);
            }));
}

Kiln::Stream<bool> PayDayMenus::ShowsButton() const {
    return _timers->PayDayTimerOn.Map([this](bool on) { return on && _game->IsMainLocation(); });
}

Kiln::Stream<std::string> PayDayMenus::PayDayTimerText() const {
    // The timer can change without changing its text. Distinct then sends nothing, so the text
    // isn't set again.
    return _game->Player.PayDayTimer.Map(formatSeconds).Distinct();
}

Kiln::Stream<std::string> PayDayMenus::PayDayTimerHud() const {
    return _game->Player.PayDayTimer.Map(formatSecondsShort).Distinct();
}

bool PayDayMenus::IsPayDayImminentMenuOpen() const { return _game->UI->Overlay(imminentPopup).IsSetActive(); }

void PayDayMenus::OpenPayDaySuccesfullMenu(const std::string& openedFrom) {
    // Hides both popups whichever was open, without Close, so the exit is published by hand below.
    for (const auto* menu : {popup, imminentPopup})
        _game->UI->Overlay(menu).SetActive(false);
    _game->UI->MenuExits.Publish({openedFrom, "PayStaffNow"});
    // The host calls Open to show the popup. _thanks keeps the subscription, and a later call
    // replaces it.
    _thanks = _popups->OpenExpected({.Name = donePopup, .Open = [this] { Show(donePopup); }});
}

void PayDayMenus::Show(const char* menu) { _game->UI->Overlay(menu).SetActive(true); }

// Unlike Show, goes through the UIManager, which gets the exit reason.
void PayDayMenus::Close(const char* menu, const std::string& exitReason) {
    _game->UI->CloseOverlay(_game->UI->Overlay(menu), exitReason);
}

} // namespace Quorvel::Tillwick
