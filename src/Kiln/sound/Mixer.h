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
    float hush = 0;      // how much loops step back for it; 1 silences them, such as music for another tune
    bool stops = false;  // fades out, which takes some milliseconds
    double position = 0; // in samples
    float heard = -1;    // how loud it was last; below 0 it is new
    bool ended = false;
};

// Mixes all voices for the device. Whatever changes does so gradually, so that nothing clicks, and what gets
// too loud together is turned down. Without a device (tests, the driver) it plays to the listener, if there
// is one, and keeps time all the same, as Advance is called in every frame.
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
    // Closes the device for as long as the game is in the background.
    void SetPaused(bool paused);
    // Everything goes on unheard, as while an ad has sounds of its own.
    void SetSilent(bool silent);

    // Lets the voices go on by themselves when there is no device to do it.
    void Advance(double seconds);
    // Hears what is played without a device.
    std::function<void(const std::vector<float>& samples)> Listener;

    // Fills the buffer with the next samples of all voices.
    void Mix(float* samples, int count);

private:
    void CloseDevice();
    void MoveLoudness(float seconds);
    float LoudnessOf(const Voice& voice) const;
    void KeepFromClipping(float* samples, int count);

    std::mutex _mutex;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::uint32_t _device = 0;
    bool _hasSounded = false; // there has been a device
    double _lostFor = 0;      // seconds since it went
    bool _isSilent = false;
    float _all = 1;      // how loud everything is
    float _hush = 0;     // how far loops have stepped back
    float _turnedTo = 1; // how far the sum is turned down, so that it isn't cut off
};

} // namespace Kiln
