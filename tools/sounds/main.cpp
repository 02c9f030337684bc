#include "Effects.h"
#include "Kiln/sound/SoundClip.h"
#include "Music.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <numbers>

namespace Sounds {

namespace {

// How loud the loudest tenth of a second is, in dB, without the deep tones that phones hardly play.
double LoudnessOf(const Samples& samples) {
    const double share = 1 - std::exp(-2 * std::numbers::pi * 150 / rate);
    double low = 0, sum = 0, loudest = 0;
    std::vector<double> squares;
    for (const float sample : samples) {
        low += share * (sample - low);
        squares.push_back((sample - low) * (sample - low));
        sum += squares.back();
        if (squares.size() > rate / 10) sum -= squares[squares.size() - 1 - rate / 10];
        loudest = std::max(loudest, sum);
    }
    return 10 * std::log10(loudest / (rate / 10.0));
}

// Halves the sample rate of a loop, without the pitches that are too high for it.
Samples Halve(const Samples& samples) {
    constexpr std::size_t reach = 15;
    std::array<double, 2 * reach + 1> weights{};
    for (std::size_t i = 0; i < weights.size(); ++i) {
        const double way = (static_cast<double>(i) - reach) * std::numbers::pi;
        weights[i] = (i == reach ? 0.5 : std::sin(way / 2) / way) * (0.5 + 0.5 * std::cos(way / (reach + 1)));
    }
    Samples result(samples.size() / 2);
    for (std::size_t i = 0; i < result.size(); ++i) {
        double sum = 0;
        for (std::size_t j = 0; j < weights.size(); ++j)
            sum += weights[j] * samples[(2 * i + j + samples.size() - reach) % samples.size()];
        result[i] = static_cast<float>(sum);
    }
    return result;
}

// Scales the sound to this loudness, in dB, and saves it.
void Save(const std::string& folder, const std::string& name, Samples samples, double loudness,
          int sampleRate) {
    float highest = 0;
    for (const float sample : samples)
        highest = std::max(highest, std::abs(sample));
    const double factor = std::min(std::pow(10, (loudness - LoudnessOf(samples)) / 20), 0.9 / highest);
    for (float& sample : samples)
        sample *= static_cast<float>(factor);
    Kiln::SoundClip(samples, sampleRate).Save(folder + "/" + name + ".wav");
}

void SaveAll(const std::string& folder) {
    std::filesystem::create_directories(folder);
    for (const auto& [name, loudness, samples] : MakeEffects())
        Save(folder, name, samples, loudness, rate);
    // Half the sample rate is enough for music, whose files are long.
    Save(folder, "music", Halve(MakeFarmMusic()), -14, rate / 2);
    Save(folder, "hurry", Halve(MakeHurryMusic()), -14, rate / 2);
}

} // namespace

} // namespace Sounds

// MakeSounds FOLDER: makes all sounds of the game, one .wav file each. The same files come out every time.
int main(int count, char** words) {
    if (count != 2) {
        std::fprintf(stderr, "Usage: MakeSounds FOLDER\n");
        return 2;
    }
    try {
        Sounds::SaveAll(words[1]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "MakeSounds: %s\n", error.what());
        return 1;
    }
}
