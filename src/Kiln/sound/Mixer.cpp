#include "Kiln/sound/Mixer.h"

#include "Kiln/base/Log.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace Kiln {

namespace {

void FillFromMixer(void* mixer, Uint8* bytes, int length) {
    static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(bytes),
                                    length / static_cast<int>(sizeof(float)));
}

// Advances a voice by this many samples of the device. A loop starts again at its end.
void Move(Voice& voice, double samples) {
    const auto length = static_cast<double>(voice.clip->Samples().size());
    voice.position += samples * static_cast<double>(voice.pitch) * voice.clip->Rate() / Mixer::rate;
    if (voice.position < length) return;
    voice.ended = !voice.loop || length == 0;
    if (!voice.ended) voice.position = std::fmod(voice.position, length);
}

// Returns a voice's current value. Between two samples, it lies on a curve through the samples around it.
float SampleOf(const Voice& voice) {
    const auto& samples = voice.clip->Samples();
    const auto index = static_cast<std::size_t>(voice.position);
    const auto at = [&](std::size_t place) {
        if (place >= samples.size() && !voice.loop) return 0.0F;
        return static_cast<float>(samples[place % samples.size()]) / 32768;
    };
    const float way = static_cast<float>(voice.position - static_cast<double>(index));
    const float now = at(index);
    if (way == 0) return now;
    const float before = index > 0 ? at(index - 1) : voice.loop ? at(samples.size() - 1) : 0;
    const float next = at(index + 1);
    const float slope = (next - before) / 2;
    const float nextSlope = (at(index + 2) - now) / 2;
    const float bend = slope + nextSlope - 2 * (next - now);
    return now + way * (slope + way * (next - now - slope - bend + way * bend));
}

} // namespace

Mixer::~Mixer() { CloseDevice(); }

void Mixer::UseDevice() {
    _usesDevice = true;
    OpenDevice();
}

void Mixer::SetOn(bool on) {
    _isOn = on;
    if (_device == 0) OpenDevice();
}

void Mixer::OpenDevice() {
    if (!_usesDevice || !_isOn || _isPaused) return;
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 1;
    wanted.samples = 512; // 12 ms: a tap is heard at once
    wanted.callback = FillFromMixer;
    wanted.userdata = this;
    CloseDevice();
    // Initialises SDL's audio only once: SDL counts these calls, and the release below must undo them all.
    const bool hasDriver = SDL_WasInit(SDL_INIT_AUDIO) != 0 || SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (hasDriver) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device == 0) {
        if (!_hasSounded && !std::exchange(_hasWarned, true))
            WriteLog(LogLevel::Warning, std::string("No sound: ") + SDL_GetError());
        if (hasDriver) SDL_QuitSubSystem(SDL_INIT_AUDIO); // the next attempt makes a new connection
        return;
    }
    _hasSounded = true;
    SDL_PauseAudioDevice(_device, 0);
}

void Mixer::CloseDevice() {
    if (_device != 0) SDL_CloseAudioDevice(std::exchange(_device, 0));
}

std::shared_ptr<Voice> Mixer::Play(Voice voice) {
    auto playing = std::make_shared<Voice>(std::move(voice));
    const std::scoped_lock lock(_mutex);
    _voices.push_back(playing);
    return playing;
}

void Mixer::Change(Voice& voice, const std::function<void(Voice&)>& change) {
    const std::scoped_lock lock(_mutex);
    change(voice);
}

void Mixer::SetPaused(bool paused) {
    _isPaused = paused;
    paused ? CloseDevice() : OpenDevice();
}

void Mixer::SetSilent(bool silent) {
    const std::scoped_lock lock(_mutex);
    _isSilent = silent;
}

// Closes the device if it isn't needed, and opens it again if it is lost: the system's sound server may have
// stopped, and may start again. A device that has never been open may not exist, so it isn't tried here.
void Mixer::CheckDevice(double seconds) {
    const bool isOpen = _device != 0 && SDL_GetAudioDeviceStatus(_device) != SDL_AUDIO_STOPPED;
    _wrongFor = isOpen == _isOn ? 0 : _wrongFor + seconds;
    // Before it is closed, sounds that are still playing may end.
    if (_wrongFor < (_isOn ? 2 : 10)) return;
    _wrongFor = 0;
    if (!_isOn) return CloseDevice();
    if (_hasSounded) OpenDevice();
}

void Mixer::Advance(double seconds) {
    CheckDevice(seconds);
    if (_device == 0 && Listener) {
        std::vector<float> samples(static_cast<std::size_t>(std::lround(seconds * rate)));
        Mix(samples.data(), static_cast<int>(samples.size()));
        Listener(samples);
    }
    const std::scoped_lock lock(_mutex);
    if (_device == 0 && !Listener)
        for (const auto& voice : _voices) {
            Move(*voice, seconds * rate);
            voice->ended |= voice->fadesOut; // no fade-out: there is no device to hear it on
        }
    std::erase_if(_voices, [](const auto& voice) { return voice->ended; });
}

void Mixer::Mix(float* samples, int count) {
    std::fill_n(samples, count, 0.0F);
    const std::scoped_lock lock(_mutex);
    const float seconds = static_cast<float>(count) / rate;
    MoveLoudness(seconds);
    for (const auto& voice : _voices) {
        float target = LoudnessOf(*voice);
        if (voice->latestVolume < 0) voice->latestVolume = target;
        if (voice->fadesOut && voice->loop)
            target = std::max(0.0F, voice->latestVolume - seconds); // loops fade out over up to a second
        const float step = (target - voice->latestVolume) / static_cast<float>(count);
        for (int i = 0; i < count && !voice->ended; ++i) {
            voice->latestVolume += step;
            if (!voice->clip->Samples().empty()) samples[i] += SampleOf(*voice) * voice->latestVolume;
            Move(*voice, 1);
        }
        voice->latestVolume = target;
        voice->ended |= voice->fadesOut && target == 0;
    }
    KeepFromClipping(samples, count);
}

// Turns loops down quickly while a voice with a hush plays, and up again slowly afterwards. Also fades all
// voices out and in for SetSilent.
void Mixer::MoveLoudness(float seconds) {
    float hush = 0;
    for (const auto& voice : _voices)
        if (!voice->ended && !voice->fadesOut && !voice->muted) hush = std::max(hush, voice->hush);
    _hush = std::clamp(hush, _hush - seconds / 2, _hush + seconds * 5);
    _overallVolume =
        std::clamp(_isSilent ? 0.0F : 1.0F, _overallVolume - seconds * 4, _overallVolume + seconds * 2);
}

float Mixer::LoudnessOf(const Voice& voice) const {
    if (voice.muted || voice.fadesOut) return 0;
    const bool stepsBack = voice.loop && voice.hush == 0;
    return _overallVolume * voice.volume * (stepsBack ? 1 - _hush : 1);
}

void Mixer::KeepFromClipping(float* samples, int count) {
    constexpr float loudest = 0.95F;
    constexpr float recovery = 4.0F / rate; // back to full volume in a quarter of a second
    for (int i = 0; i < count; ++i) {
        _limiterGain = std::min(_limiterGain + recovery, loudest / std::max(std::abs(samples[i]), loudest));
        samples[i] *= _limiterGain;
    }
}

} // namespace Kiln
