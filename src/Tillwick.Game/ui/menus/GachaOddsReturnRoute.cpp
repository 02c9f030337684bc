/*
 * Remembers which menu led to the odds screen and picks the menu to show when the player leaves
 * it. Initialize watches the changes of the open menu and stores the source; ReturnToSource
 * combines it with the current state of the game and opens the result. The choice itself is a
 * static function of its two arguments.
 */
#include "Tillwick.Game/ui/menus/GachaOddsReturnRoute.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void GachaOddsReturnRoute::Initialize() {
    _menus = _uiState.MenuOpen.Pairwise().Subscribe([this](const auto& change) {
        const auto& [before, now] = change;
        // Only entering the odds counts. A change from one odds menu to another keeps the first
        // source, so that the return never leads back to the odds.
        if (!IsGachaOdds(now) || IsGachaOdds(before)) return;
        _source = {before, _player.CurrentOfferBundleID.Value()};
    });
}

void GachaOddsReturnRoute::ReturnToSource() const {
    // Does nothing if the odds are no longer open, so a late call can't replace another menu.
    if (!IsGachaOdds(_uiState.MenuOpen.Value())) return;
    const ReturnConditions conditions{.OfferOn = _timers.OfferOn.Value(),
                                      .SunEventOn = _weather.SunEventOn.Value(),
                                      .BundleId = _player.CurrentOfferBundleID.Value()};
    _uiState.MenuOpen.Set(ResolveReturnTarget(_source, conditions));
}

Menu::Handle GachaOddsReturnRoute::ResolveReturnTarget(const OddsSource& source,
                                                       const ReturnConditions& conditions) {
    // No source has been recorded yet.
    if (!source.Menu) return Menu::FarmImprovementsFullscreen;
    switch (source.Menu->MenuId) {
    case MenuId::None:
        return Menu::FarmImprovementsFullscreen;
    case MenuId::LegacyHUDManagerPopup:
        return Menu::None;
    case MenuId::dailyLoginMenu:
    case MenuId::FarmImprovementsFullscreen:
        return source.Menu;
    case MenuId::BundleOfferPopup:
    case MenuId::Plot5OfferPopup: {
        // With bundle "a" stored and "a" still current, the offer reopens if it is on and no sun
        // event runs. If "b" is current by now, the player lands on the farm.
        const bool isSameOffer = source.BundleId != "none" && source.BundleId == conditions.BundleId;
        return isSameOffer && conditions.OfferOn && !conditions.SunEventOn ? source.Menu : Menu::None;
    }
    // These give the same result as the default, but without the warning.
    case MenuId::ChainOfferPopup:
    case MenuId::GemOfferPopup:
        return Menu::None;
    default:
        Debug::LogWarningFormat("[GachaOdds] unrouted source {0}, closing to the farm",
                                Kiln::EnumText(source.Menu->MenuId));
        return Menu::None;
    }
}

} // namespace Quorvel::Tillwick
