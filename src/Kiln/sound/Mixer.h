#pragma once

#include "Kiln/sound/SoundClip.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Kiln {

// One playing of a clip. Its values may be changed while it sounds.
struct Voice {
    std::shared_ptr<const SoundClip> clip;
    float volume = 1;
    float pitch = 1; // 2 is an octave higher, and twice as fast
    bool loop = false;
    bool muted = false;
    bool paused = false;
    double position = 0; // in samples
    bool ended = false;
};

// Mixes all voices for the device. Without a device (tests, the driver) it keeps time all the same, as
// Advance is called in every frame.
class Mixer {
public:
    static constexpr int rate = 44100;

    Mixer() = default;
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    // Opens the sound device. A machine without one stays silent; that is logged.
    void OpenDevice();

    std::shared_ptr<Voice> Play(Voice voice);
    // Changes a voice while the device may be playing it.
    void Change(Voice& voice, const std::function<void(Voice&)>& change);
    void SetPaused(bool paused);

    // Lets the voices go on by themselves when there is no device to do it.
    void Advance(double seconds);

    // Fills the buffer with the next samples of all voices.
    void Mix(float* samples, int count);

private:
    std::mutex _mutex;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::uint32_t _device = 0;
};

} // namespace Kiln
