#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Kiln {

// A sound in memory: one channel at the mixer's rate. Clips are shared and never change.
class SoundClip {
public:
    SoundClip(std::string name, std::vector<float> samples)
        : _name(std::move(name)), _samples(std::move(samples)) {}

    // Reads a .wav file; a damaged or missing one raises an error.
    static std::shared_ptr<const SoundClip> FromFile(const std::string& name, const std::string& path);

    const std::string& Name() const { return _name; }
    const std::vector<float>& Samples() const { return _samples; }
    double Seconds() const;

private:
    std::string _name;
    std::vector<float> _samples;
};

} // namespace Kiln
