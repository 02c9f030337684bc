/*
 * Passes only real changes on to the mixer, so a repeated pause or resume does nothing.
 */
#include "Tillwick.Game/ads/interstitials/AdAudioPause.h"

#include "Kiln/engine/Engine.h"

namespace Quorvel::Tillwick {

void AdAudioPause::SetPaused(bool isPaused) {
    if (_paused == isPaused) return;
    _paused = isPaused;
    Kiln::Engine::Current().mixer.SetSilent(isPaused);
}

} // namespace Quorvel::Tillwick
