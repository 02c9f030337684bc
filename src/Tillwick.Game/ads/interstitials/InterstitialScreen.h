#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

#include <string>

namespace Quorvel::Tillwick {

class AdAudioPause;
class ReloadBlockers;
class UIState;

// Keeps the screen free for an interstitial: until it ends, no menu opens, the game is silent, and the farm
// isn't reloaded.
class InterstitialScreen : public Kiln::IDisposable {
public:
    InterstitialScreen(ReloadBlockers& reloadBlockers, AdAudioPause& audio, UIState& uiState)
        : _reloadBlockers(reloadBlockers), _audio(audio), _uiState(uiState) {}
    void Dispose() override { _reloadBlock.End(); }

    void HoldFor(const std::string& attemptId);
    bool IsHeldFor(const std::string& attemptId) const { return attemptId == _heldAttemptId; }
    void Release();

private:
    ReloadBlockers& _reloadBlockers;
    AdAudioPause& _audio;
    UIState& _uiState;
    std::string _heldAttemptId; // empty while there is no ad
    Kiln::Subscription _reloadBlock;
};

} // namespace Quorvel::Tillwick
