#include "Kiln/sound/SoundClip.h"

#include "Kiln/base/Error.h"

#include <SDL.h>

namespace Kiln {

std::shared_ptr<const SoundClip> SoundClip::FromFile(const std::string& name, const std::string& path) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 length = 0;
    if (!SDL_LoadWAV(path.c_str(), &spec, &data, &length))
        throw IOError("The sound " + path + " can't be read: " + SDL_GetError());
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> owner(data, &SDL_FreeWAV);

    // The rate stays: the mixer plays any, and another one would cost far more time than all else.
    SDL_AudioCVT conversion{};
    if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_F32SYS, 1, spec.freq) < 0)
        throw IOError("The sound " + path + " has a form that can't be played.");
    std::vector<Uint8> buffer(static_cast<std::size_t>(length) *
                              static_cast<std::size_t>(conversion.len_mult));
    std::copy_n(data, length, buffer.begin());
    conversion.buf = buffer.data();
    conversion.len = static_cast<int>(length);
    conversion.len_cvt = conversion.len;
    if (conversion.needed) SDL_ConvertAudio(&conversion);
    const auto* samples = reinterpret_cast<const float*>(buffer.data());
    const auto count = static_cast<std::size_t>(conversion.len_cvt) / sizeof(float);
    return std::make_shared<SoundClip>(name, std::vector<float>(samples, samples + count), spec.freq);
}

} // namespace Kiln
