#pragma once

#include "Kiln/container/Lifecycle.h"

namespace Quorvel::Tillwick {

// Silences the game while an ad between two of its parts has the screen: the ad has a sound of its own.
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
