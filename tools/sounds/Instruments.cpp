/*
 * Computes sounds from sine tones, filtered noise and a simulated string, and combines them into
 * longer ones. An instrument sizes its buffer with Count and fills it sample by sample; where it
 * calls both, Normalise comes before SmoothEnds, so that the peak is set first and the ends still
 * reach zero. Mix, AddAround and InRoom work on finished samples and don't limit the sum, so it
 * may exceed 1. Noise and filters keep their state in local objects, so equal arguments give equal
 * sounds.
 */
#include "Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>
#include <random>
#include <utility>

namespace Sounds {

namespace {

constexpr double turn = 2 * std::numbers::pi;

// Rounds, because a product such as 0.09 * 44100 may land just below the whole number. Seconds
// must not be negative, since the result is unsigned.
std::size_t Count(double seconds) { return static_cast<std::size_t>(std::lround(seconds * rate)); }

// Random numbers between -1 and 1, the same on every machine.
class Noise {
public:
    explicit Noise(unsigned seed) : _source(seed) {}
    // Scales the 32 random bits directly, because the standard fixes the output of std::mt19937
    // but not that of its distributions. 0 becomes -1, and 2^31 becomes 0.
    double Next() { return static_cast<double>(_source()) / 2147483648.0 - 1; }

private:
    std::mt19937 _source;
};

// The cutoff is in Hz.
class LowPassFilter {
public:
    // The share is how far the value moves towards each new sample: 3500 Hz gives about 0.39. The
    // filter remembers its value, so each signal needs its own.
    explicit LowPassFilter(double cutoff) : _share(1 - std::exp(-turn * cutoff / rate)) {}
    double Next(double sample) { return _value += _share * (sample - _value); }

private:
    double _share;
    double _value = 0;
};

// Adds a sine tone. It may fade, by a factor for each sample.
void AddTone(Samples& samples, double pitch, double loudness, double fading = 1) {
    if (pitch > rate / 2.2) return; // too high to be heard
    const double step = turn * pitch / rate;
    // Computes each sample from the two before it, which is much faster than std::sin.
    const double turning = 2 * std::cos(step) * fading;
    // The first sample is 0, so a tone starts without a jump. Below, std::exchange computes the
    // new value from the old now and before, and only then is before replaced.
    double before = 0, now = loudness * std::sin(step);
    for (float& sample : samples) {
        sample += static_cast<float>(before);
        before = std::exchange(now, turning * now - fading * fading * before);
    }
}

void Normalise(Samples& samples) {
    // Starts above zero so that silence is not divided by zero.
    float loudest = 1e-9F;
    for (const float sample : samples)
        loudest = std::max(loudest, std::abs(sample));
    for (float& sample : samples)
        sample /= loudest;
}

// Fades the sound in and out, within this many seconds.
void SmoothEnds(Samples& samples, double attack = 0.001, double release = 0.01) {
    const auto fade = [&](double seconds, const auto& at) {
        // A sound shorter than the fade is faded over its whole length. The factor is 0 at the
        // outermost sample.
        const std::size_t count = std::min(Count(seconds), samples.size());
        for (std::size_t i = 0; i < count; ++i)
            at(i) *= static_cast<float>(i) / static_cast<float>(count);
    };
    fade(attack, [&](std::size_t i) -> float& { return samples[i]; });
    fade(release, [&](std::size_t i) -> float& { return samples[samples.size() - 1 - i]; });
}

} // namespace

double PitchOf(std::string_view note) {
    constexpr std::string_view names = "C D EF G A B";
    // The position in names is the number of semitones above C, with spaces for the sharps. F#5
    // gives 5 - 9 + 1 = -3 semitones from A, one octave up: 440 * 2^0.75 = 740 Hz. A note needs a
    // capital letter first and a single octave digit last.
    const auto place = static_cast<int>(names.find(note.front()));
    const int sharp = note[1] == '#' ? 1 : 0;
    return 440 * std::pow(2, (place - 9 + sharp) / 12.0 + (note.back() - '4'));
}

Samples String(double pitch, double seconds, double dullness, unsigned seed) {
    const double length = rate / pitch - 0.5; // the mean below delays by half a sample
    // The string is a ring of places that is read again and again, so one trip must last one
    // period. For 440 Hz that is 100.23 samples: 99 places, 0.5 from the mean and a rest of 0.73
    // from the tuning filter. Subtracting 0.3 keeps the rest between 0.3 and 1.3.
    const auto whole = static_cast<std::size_t>(length - 0.3);
    const double rest = length - static_cast<double>(whole); // the tuning filter below adds this delay
    // The loss applies once per trip. At 440 Hz, 2.6 * 440 trips reach a thousandth, which takes
    // 2.6 seconds; at 110 Hz it takes 5.2.
    const double loss = std::pow(0.001, 1 / (2.6 * std::sqrt(440 * pitch)));

    Noise noise(seed);
    LowPassFilter finger(9000 * (1 - dullness) + 500);
    std::vector<double> string(whole);
    for (double& place : string)
        place = finger.Next(noise.Next());
    // The mean filter lets a constant offset pass, so it would linger in the string unless removed
    // here.
    const double middle = std::accumulate(string.begin(), string.end(), 0.0) / static_cast<double>(whole);
    for (double& place : string)
        place -= middle;
    // The string is plucked at a sixth of its length.
    for (std::size_t i = string.size() - 1; i >= string.size() / 6; --i)
        string[i] -= 0.8 * string[i - string.size() / 6];

    Samples samples(Count(seconds));
    double before = 0, tunedIn = 0, tunedOut = 0;
    const double tuning = (1 - rest) / (1 + rest);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        double& place = string[i % whole];
        samples[i] = static_cast<float>(place);
        const double mean = loss * 0.5 * (place + before);
        // Keeps the old value before the place is overwritten for the next trip; the mean of the
        // next sample needs it.
        before = place;
        tunedOut = tuning * (mean - tunedOut) + tunedIn;
        tunedIn = mean;
        place = tunedOut;
    }
    Normalise(samples);
    SmoothEnds(samples, 0.001, 0.08);
    return samples;
}

Samples Struck(double pitch, const std::vector<Tone>& tones) {
    double longest = 0;
    for (const Tone& tone : tones)
        longest = std::max(longest, tone.ring);
    Samples samples(Count(longest));
    // Each tone falls to a thousandth within its ring: 0.1 seconds are 4410 samples, so the factor
    // is 0.001^(1/4410) = 0.9984. The longest ring sets the length of the sound.
    for (const Tone& tone : tones)
        AddTone(samples, pitch * tone.ratio, tone.loudness, std::pow(0.001, 1 / (tone.ring * rate)));
    Normalise(samples);
    SmoothEnds(samples);
    return samples;
}

Samples Kalimba(double pitch) {
    const double ring = 1.5 * std::pow(440 / pitch, 0.4);
    return Struck(pitch, {{1, 1, ring}, {2, 0.12, ring / 2}, {5.42, 0.22, 0.12}, {8.1, 0.08, 0.05}});
}

Samples Glockenspiel(double pitch) {
    return Struck(pitch, {{1, 1, 1.1}, {2.76, 0.35, 0.5}, {5.4, 0.16, 0.2}});
}

Samples Wood(double pitch) { return Struck(pitch, {{1, 1, 0.09}, {1.58, 0.6, 0.06}, {2.92, 0.4, 0.03}}); }

Samples Whistle(double pitch, double seconds) {
    // The extra 0.12 seconds hold most of the final fade, so a whistled note overlaps the next
    // one.
    Samples samples(Count(seconds + 0.12));
    Noise noise(7);
    LowPassFilter breath(pitch * 1.5);
    double phase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i) / rate;
        const double trembling = 0.006 * std::min(1.0, time / 0.5) * std::sin(turn * 5.2 * time);
        const double reaching = -0.03 * std::exp(-time / 0.03); // begins a little too low
        // Adds up the phase because the pitch changes all the time; computing it from the time
        // alone would bend the tone wrongly.
        phase += turn * pitch * (1 + trembling + reaching) / rate;
        samples[i] = static_cast<float>(std::sin(phase) + 0.12 * std::sin(2 * phase) +
                                        0.04 * std::sin(3 * phase) + 0.05 * breath.Next(noise.Next()));
    }
    Normalise(samples);
    SmoothEnds(samples, 0.05, 0.14);
    return samples;
}

Samples Reeds(double pitch, double seconds) {
    Samples samples(Count(seconds));
    // Two slightly detuned reeds beat against each other, at 440 Hz about 1.3 times a second.
    for (const double offset : {0.9985, 1.0015})
        for (int overtone = 1; overtone <= 6; ++overtone)
            AddTone(samples, pitch * offset * overtone, 1 / std::pow(overtone, 1.7));
    Normalise(samples);
    SmoothEnds(samples, seconds * 0.3, seconds * 0.35);
    return samples;
}

Samples Slide(double from, double to, double seconds) {
    Samples samples(Count(seconds));
    double phase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double way = static_cast<double>(i) / static_cast<double>(samples.size());
        // Slides by equal intervals in equal times: from 400 to 900 Hz, it passes 600 halfway.
        phase += turn * from * std::pow(to / from, way) / rate;
        samples[i] =
            static_cast<float>((std::sin(phase) + 0.15 * std::sin(2 * phase)) * std::pow(1 - way, 1.5));
    }
    SmoothEnds(samples, 0.003);
    return samples;
}

Samples Rustle(double from, double to, double seconds, double swell, unsigned seed) {
    Samples samples(Count(seconds));
    Noise noise(seed);
    double low = 0, band = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double way = static_cast<double>(i) / static_cast<double>(samples.size());
        const double pitch = from * std::pow(to / from, way);
        const double step = 2 * std::sin(std::numbers::pi * pitch / rate);
        // Low and band form a filter that lets noise near the pitch through. Both carry over
        // between samples, so the pitch can slide without clicks.
        low += step * band;
        band += step * (noise.Next() - low - 0.9 * band);
        const double envelope = way < swell ? way / swell : (1 - way) / (1 - swell);
        samples[i] = static_cast<float>(band * envelope * envelope);
    }
    Normalise(samples);
    return samples;
}

Samples Thump(double pitch) {
    Samples samples = Slide(pitch * 2.2, pitch, 0.22);
    // Flattening the peaks creates the overtones. It also lifts the quiet end, so the ends are
    // smoothed again afterwards.
    for (float& sample : samples)
        sample = std::tanh(3 * sample);
    SmoothEnds(samples, 0.002, 0.06);
    return samples;
}

Samples Mix(const std::vector<Part>& parts) {
    Samples result;
    for (const Part& part : parts) {
        const std::size_t start = Count(part.start);
        result.resize(std::max(result.size(), start + part.samples.size()));
        for (std::size_t i = 0; i < part.samples.size(); ++i)
            result[start + i] += static_cast<float>(part.loudness) * part.samples[i];
    }
    return result;
}

void AddAround(Samples& track, double start, double loudness, const Samples& samples) {
    // Adding the track's length first lets a start slightly below zero land near the end. The
    // track must not be empty, and its length never changes.
    std::size_t place = Count(start + static_cast<double>(track.size()) / rate) % track.size();
    for (const float sample : samples) {
        track[place] += static_cast<float>(loudness) * sample;
        if (++place == track.size()) place = 0;
    }
}

Samples InRoom(const Samples& samples, double share, bool isLoop) {
    struct Echo {
        std::vector<double> way;
        double back;
        LowPassFilter wall{3500};
        std::size_t place = 0;
    };
    std::array<Echo, 6> echoes{};
    // Delays of 32 to 52 ms. No two share a divisor, so their echoes rarely coincide.
    constexpr std::array lengths{1423, 1607, 1789, 1951, 2143, 2311};
    for (std::size_t i = 0; i < echoes.size(); ++i) {
        echoes[i].way.resize(lengths[i]);
        echoes[i].back = 0.78;
    }

    Samples result = samples;
    if (!isLoop) result.resize(samples.size() + Count(0.35));
    // A loop is played twice: the first round fills the echoes with its end, and the second
    // overwrites the result, now with these echoes at the beginning. Other sounds need one round
    // and get 0.35 more seconds to fade.
    for (int round = isLoop ? 0 : 1; round < 2; ++round)
        for (std::size_t i = 0; i < result.size(); ++i) {
            const double dry = i < samples.size() ? samples[i] : 0;
            double wet = 0;
            for (Echo& echo : echoes) {
                double& arriving = echo.way[echo.place];
                wet += arriving;
                // The old sample was read above, so its place can take the new one. Back is below
                // 1, which makes the echoes die away.
                arriving = dry + echo.back * echo.wall.Next(arriving);
                echo.place = (echo.place + 1) % echo.way.size();
            }
            result[i] = static_cast<float>(dry + share * wet / echoes.size());
        }
    if (!isLoop) SmoothEnds(result, 0, 0.15);
    return result;
}

} // namespace Sounds
