#pragma once

#include "Kiln/sound/SoundClip.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Kiln {

// One playback of a clip. Its values may be changed while it plays.
struct Voice {
    std::shared_ptr<const SoundClip> clip;
    float volume = 1;
    float pitch = 1; // 2 is an octave higher, and twice as fast
    bool loop = false;
    bool muted = false;
    float hush = 0;          // how far it turns down loops that have no hush; 1 silences them
    bool fadesOut = false;   // fades the voice out, then ends it
    double position = 0;     // in samples
    float latestVolume = -1; // volume when last mixed; below 0 before the first time
    bool ended = false;
};

// Mixes all voices for the sound device. Volumes change gradually, so that nothing clicks, and a sum that
// gets too loud is turned down. Without a device, as in tests and the driver, the samples go to the Listener,
// if there is one, and Advance moves the voices in every frame.
class Mixer {
public:
    static constexpr int rate = 44100;

    Mixer() = default;
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    // Lets the mixer open the sound device while it is needed. If that fails, the first failure is logged,
    // and the next call of SetOn, or the player's return to the game, tries again. Only after it has once
    // succeeded, the mixer also tries by itself, every two seconds.
    void UseDevice();
    // Sets whether the player wants to hear anything. Otherwise the device is closed after ten seconds,
    // because even silence would wake the machine a hundred times a second.
    void SetOn(bool on);

    std::shared_ptr<Voice> Play(Voice voice);
    // Changes a voice while the device may be playing it.
    void Change(Voice& voice, const std::function<void(Voice&)>& change);
    // Closes the device for as long as the game is in the background.
    void SetPaused(bool paused);
    // Silences everything while the voices play on, as during an ad with sounds of its own.
    void SetSilent(bool silent);

    // To be called in every frame. Without a device, this is what moves the voices.
    void Advance(double seconds);
    // Gets the samples if there is no device.
    std::function<void(const std::vector<float>& samples)> Listener;

    // Fills the buffer with the next samples of all voices.
    void Mix(float* samples, int count);

private:
    // Opens the device if it is needed now. If it is open already, closes it first.
    void OpenDevice();
    void CloseDevice();
    void CheckDevice(double seconds);
    void MoveLoudness(float seconds);
    float LoudnessOf(const Voice& voice) const;
    void KeepFromClipping(float* samples, int count);

    std::mutex _mutex;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::uint32_t _device = 0;
    bool _usesDevice = false; // whether the device may be opened
    bool _isOn = false;
    bool _isPaused = false;
    bool _hasSounded = false; // whether a device has ever been open
    bool _hasWarned = false;  // whether a failure has been logged
    double _wrongFor = 0;     // seconds for which the device has been lost, or open without need
    bool _isSilent = false;
    float _overallVolume = 1;
    float _hush = 0;        // how far loops are turned down now
    float _limiterGain = 1; // factor that keeps the sum from being clipped
};

} // namespace Kiln
