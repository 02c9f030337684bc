#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Kiln {

// A sound in memory, with one channel. Clips are shared and never change.
class SoundClip {
public:
    explicit SoundClip(std::vector<std::int16_t> samples, int rate = 44100)
        : _samples(std::move(samples)), _rate(rate) {}
    // From samples between -1 and 1.
    explicit SoundClip(const std::vector<float>& samples, int rate = 44100);

    // Reads a .wav file; a damaged or missing one raises an error.
    static std::shared_ptr<const SoundClip> FromFile(const std::string& path);
    // Writes a .wav file with 16 bits per sample.
    void Save(const std::string& path) const;

    const std::vector<std::int16_t>& Samples() const { return _samples; }
    int Rate() const { return _rate; } // samples per second
    double Seconds() const { return static_cast<double>(_samples.size()) / _rate; }

private:
    std::vector<std::int16_t> _samples;
    int _rate;
};

} // namespace Kiln
