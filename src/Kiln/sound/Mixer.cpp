#include "Kiln/sound/Mixer.h"

#include "Kiln/base/Log.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace Kiln {

namespace {

void FillFromMixer(void* mixer, Uint8* bytes, int length) {
    static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(bytes),
                                    length / static_cast<int>(sizeof(float)));
}

// Moves a voice on by that many samples of the device; a loop goes on from its beginning.
void Move(Voice& voice, double samples) {
    const auto length = static_cast<double>(voice.clip->Samples().size());
    voice.position += samples * static_cast<double>(voice.pitch) * voice.clip->Rate() / Mixer::rate;
    if (voice.position < length) return;
    voice.ended = !voice.loop || length == 0;
    if (!voice.ended) voice.position = std::fmod(voice.position, length);
}

// What a voice sounds like now, which may be between two samples.
float SampleOf(const Voice& voice) {
    const auto& samples = voice.clip->Samples();
    const auto index = static_cast<std::size_t>(voice.position);
    const float end = voice.loop ? samples[0] : 0;
    const float next = index + 1 < samples.size() ? samples[index + 1] : end;
    return std::lerp(samples[index], next, static_cast<float>(voice.position - static_cast<double>(index)));
}

} // namespace

Mixer::~Mixer() {
    if (_device != 0) SDL_CloseAudioDevice(_device);
}

void Mixer::OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 1;
    wanted.samples = 1024;
    wanted.callback = FillFromMixer;
    wanted.userdata = this;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device == 0) {
        WriteLog(LogLevel::Warning, std::string("No sound: ") + SDL_GetError());
        return;
    }
    SDL_PauseAudioDevice(_device, 0);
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
    if (_device != 0) SDL_PauseAudioDevice(_device, paused ? 1 : 0);
}

void Mixer::Advance(double seconds) {
    const std::scoped_lock lock(_mutex);
    if (_device == 0)
        for (const auto& voice : _voices)
            if (!voice->paused) Move(*voice, seconds * rate);
    std::erase_if(_voices, [](const auto& voice) { return voice->ended; });
}

void Mixer::Mix(float* samples, int count) {
    std::fill_n(samples, count, 0.0F);
    const std::scoped_lock lock(_mutex);
    for (const auto& voice : _voices) {
        const float volume = voice->muted ? 0 : voice->volume;
        for (int i = 0; i < count && !voice->ended && !voice->paused; ++i) {
            if (!voice->clip->Samples().empty()) samples[i] += SampleOf(*voice) * volume;
            Move(*voice, 1);
        }
    }
    for (int i = 0; i < count; ++i)
        samples[i] = std::clamp(samples[i], -1.0F, 1.0F);
}

} // namespace Kiln
