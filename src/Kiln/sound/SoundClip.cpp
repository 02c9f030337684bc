/*
 * Converts sounds between files, floating-point samples and the 16-bit samples with one channel
 * that a clip holds. FromFile lets SDL read and convert the data, then copies it into the clip, so
 * nothing of SDL's stays in use. Save writes the header and the samples byte by byte into a string
 * and hands it over in one piece.
 */
#include "Kiln/sound/SoundClip.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Kiln {

// Rounds to the nearest step and limits the result: 0.5 becomes 16384, while 1 would be 32768, one
// more than 16 bits can hold, and becomes 32767.
SoundClip::SoundClip(const std::vector<float>& samples, int rate) : _rate(rate) {
    _samples.reserve(samples.size());
    for (const float sample : samples)
        _samples.push_back(
            static_cast<std::int16_t>(std::clamp(std::round(sample * 32768), -32768.0F, 32767.0F)));
}

std::shared_ptr<const SoundClip> SoundClip::FromFile(const std::string& path) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 length = 0;
    if (!SDL_LoadWAV(path.c_str(), &spec, &data, &length))
        throw IOError("The sound " + path + " can't be read: " + SDL_GetError());
    // Frees SDL's buffer on every way out, including the error below. It keeps the original
    // pointer, so data may be redirected to another buffer later.
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> owner(data, &SDL_FreeWAV);

    // The rate is kept: the mixer plays any, and converting it would take far longer than everything else.
    SDL_AudioCVT conversion{};
    if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, 1, spec.freq) < 0)
        throw IOError("The sound " + path + " has a format that can't be played.");
    // Declared outside the block because data may point into it until the samples are copied.
    std::vector<Uint8> buffer;
    if (conversion.needed) {
        // SDL converts in place, so the buffer needs room for the largest intermediate result,
        // which is len_mult times the input.
        buffer.resize(static_cast<std::size_t>(length) * static_cast<std::size_t>(conversion.len_mult));
        std::copy_n(data, length, buffer.begin());
        conversion.buf = buffer.data();
        conversion.len = static_cast<int>(length);
        SDL_ConvertAudio(&conversion);
        data = buffer.data();
        // The length after conversion: 4000 bytes of 16-bit stereo become 2000, which makes 1000
        // samples.
        length = static_cast<Uint32>(conversion.len_cvt);
    }
    const auto* begin = reinterpret_cast<const std::int16_t*>(data);
    std::vector<std::int16_t> samples(begin, begin + length / sizeof(std::int16_t));
    return std::make_shared<SoundClip>(std::move(samples), spec.freq);
}

void SoundClip::Save(const std::string& path) const {
    std::string file;
    // Appends the lowest bytes of the value, the lowest first, as the format demands on any
    // machine: 44100 in 4 bytes is 44 AC 00 00 in hexadecimal.
    const auto add = [&file](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i)
            file += static_cast<char>(value >> 8 * i);
    };
    const auto size = static_cast<std::uint32_t>(_samples.size() * 2);
    const auto rate = static_cast<std::uint32_t>(_rate);
    file.reserve(size + 44);
    file += "RIFF";
    // Counts everything after this number: the other 36 bytes of the 44-byte header, and the
    // samples.
    add(36 + size, 4);
    file += "WAVEfmt ";
    add(16, 4); // bytes up to "data"
    add(1, 2);  // uncompressed samples
    add(1, 2);  // one channel
    add(rate, 4);
    add(rate * 2, 4); // bytes per second
    add(2, 2);        // bytes per sample
    add(16, 2);
    file += "data";
    add(size, 4);
    for (const std::int16_t sample : _samples)
        add(static_cast<std::uint32_t>(sample), 2);
    WriteFileWhole(path, file);
}

} // namespace Kiln
