#pragma once

#include "Kiln/container/Lifecycle.h"

namespace Quorvel::Tillwick {

// Silences the game during an interstitial, which has its own sound.
class AdAudioPause : public Kiln::IDisposable {
public:
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }
    void Dispose() override { Resume(); }

private:
    void SetPaused(bool isPaused);

    bool _paused = false;
};

} // namespace Quorvel::Tillwick
