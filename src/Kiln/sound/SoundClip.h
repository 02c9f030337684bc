#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Kiln {

// A sound in memory, in one channel. Clips are shared and never change.
class SoundClip {
public:
    SoundClip(std::string name, std::vector<float> samples, int rate = 44100)
        : _name(std::move(name)), _samples(std::move(samples)), _rate(rate) {}

    // Reads a .wav file; a damaged or missing one raises an error.
    static std::shared_ptr<const SoundClip> FromFile(const std::string& name, const std::string& path);
    // Writes such a file, of 16 bits.
    void Save(const std::string& path) const;

    const std::string& Name() const { return _name; }
    const std::vector<float>& Samples() const { return _samples; }
    int Rate() const { return _rate; } // samples a second
    double Seconds() const { return static_cast<double>(_samples.size()) / _rate; }

private:
    std::string _name;
    std::vector<float> _samples;
    int _rate;
};

} // namespace Kiln
