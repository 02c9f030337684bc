/*
 * Takes the reload block, the sound and the menu slot for an ad and gives them back, as a pair of
 * calls.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialScreen.h"

#include "Tillwick.Game/ads/interstitials/AdAudioPause.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void InterstitialScreen::HoldFor(const std::string& attemptId) {
    _heldAttemptId = attemptId;
    _reloadBlock = _reloadBlockers.Acquire("Interstitial");
    _audio.Pause();
    // A menu that is already open stays, and Release closes only the ad's own entry, never such a
    // menu.
    if (_uiState.MenuOpen.Value() == Menu::None) _uiState.MenuOpen.Set(Menu::InterstitialAd);
}

void InterstitialScreen::Release() {
    _heldAttemptId.clear();
    _reloadBlock.End();
    _audio.Resume();
    if (_uiState.MenuOpen.Value() == Menu::InterstitialAd) _uiState.MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
