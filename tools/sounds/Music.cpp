/*
 * Composes two pieces of looping music from chord names and written tunes. A Band owns one track
 * of fixed length; its methods turn bars and steps into times and add notes to the track, and
 * notes that pass the end continue at the beginning. InRoom comes last and returns a copy with
 * echoes. One random generator serves the whole Band, so adding, removing or reordering calls that
 * use it also changes the later notes. Nothing here limits the sum, so the loudness arguments must
 * balance the instruments.
 */
#include "Music.h"

#include <array>
#include <iterator>
#include <map>
#include <random>
#include <sstream>
#include <string>

namespace Sounds {

namespace {

using Words = std::vector<std::string>;

Words Split(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

// Two bass strings and three higher ones.
const std::map<std::string, Words> chords = {
    {"G", Split("G2 D3 B3 D4 G4")},   {"Em", Split("E2 B2 G3 B3 E4")},   {"C", Split("C3 G2 G3 C4 E4")},
    {"D", Split("D3 A2 A3 D4 F#4")},  {"Bm", Split("B2 F#3 B3 D4 F#4")}, {"Am", Split("A2 E3 A3 C4 E4")},
    {"D7", Split("D3 A2 A3 C4 F#4")}, {"G/B", Split("B2 D3 B3 D4 G4")},
};

// Friends who play together on one loop. Each function starts at a bar, which has eight steps.
class Band {
public:
    // The length is fixed here: 64 bars of 2.7 seconds make 172.8 seconds. Bars beyond it would
    // wrap onto the first ones.
    Band(int bars, double barSeconds, double swing)
        : _bar(barSeconds), _swing(swing), _track(static_cast<std::size_t>(bars * barSeconds * rate)) {}

    Samples InRoom(double share) const { return Sounds::InRoom(_track, share, true); }

    // Picks the strings of a chord on the guitar, with two patterns in turn.
    void Pick(int bar, const std::string& chord, double loudness, double dullness) {
        // A digit is the index of a string in the chord, and a dot is a pause. For G in an even
        // bar this gives G2, a pause, B3, D4, D3, G4, B3 and a pause. Strings 0 and 1, the bass,
        // are played louder.
        constexpr std::array patterns{"0.23142.", "0.241323"};
        const auto& strings = chords.at(chord);
        const std::string pattern = patterns.at(static_cast<std::size_t>(bar % 2));
        for (int step = 0; step < 8; ++step) {
            const char string = pattern.at(static_cast<std::size_t>(step));
            if (string == '.') continue;
            const double pitch = PitchOf(strings.at(static_cast<std::size_t>(string - '0')));
            // The seed is drawn before Play draws its two numbers, so a picked note takes three in
            // all.
            Play(bar, step, loudness * (string < '2' ? 1 : 0.7), String(pitch, 2, dullness, _hand()));
        }
    }
    void Bass(int bar, const std::string& chord, double loudness) {
        for (const int step : {0, 4}) {
            const double pitch = PitchOf(chords.at(chord).at(step == 0 ? 0 : 1));
            Play(bar, step, loudness,
                 Struck(pitch, {{1, 1, 1.2}, {2, 0.6, 0.8}, {3, 0.3, 0.4}, {4, 0.15, 0.2}}));
        }
    }
    void Hum(int bar, const std::string& chord, double loudness) {
        // The reeds last 1.4 bars and fade over the last 35%, from about 0.9 bars on, so that each
        // chord melts into the next.
        for (const int string : {2, 3, 4})
            Play(bar, 0, loudness,
                 Reeds(PitchOf(chords.at(chord).at(static_cast<std::size_t>(string))), _bar * 1.4));
    }
    void Shake(int bar, double loudness) {
        for (int step = 0; step < 8; ++step)
            Play(bar, step,
                 loudness * (step % 4 == 2 ? 1
                             : step % 2    ? 0.6
                                           : 0.35),
                 Rustle(5200, 6500, 0.07, 0.25, _hand()));
    }
    void Clap(int bar, double loudness) {
        for (const int step : {0, 4}) {
            Play(bar, step, loudness, Thump(80));
            Play(bar, step + 2, loudness * 0.5, Rustle(1500, 1100, 0.09, 0.05, _hand()));
        }
    }
    // A bird somewhere in the trees.
    void Chirp(int bar, double loudness) {
        // Pitch, start and number of calls follow from the bar: bar 26 has four calls at 3200 Hz,
        // 1.4 seconds in. This bypasses Play, so it draws nothing from the random generator.
        const double pitch = 2600 + 300 * (bar % 4);
        for (int i = 0; i < 2 + bar % 3; ++i)
            AddAround(_track, bar * _bar + 0.7 * (bar % 3) + i * 0.16, loudness,
                      Slide(pitch, pitch * 1.35, 0.09));
    }

    // Plays a tune: notes, "-" to hold one, "." for a rest, "|" between bars.
    template <class Instrument>
    void Sing(int bar, const std::string& tune, double loudness, const Instrument& play) {
        Words steps = Split(tune);
        // A bar sign that stands alone takes no time, so it must go before the steps are counted.
        std::erase(steps, "|");
        for (std::size_t i = 0; i < steps.size(); ++i) {
            if (steps[i] == "-" || steps[i] == ".") continue;
            int length = 1;
            // Counts the holds after a note, even across bars: "D5 - B4" holds D5 for two steps,
            // or 0.675 seconds in bars of 2.7.
            while (i + static_cast<std::size_t>(length) < steps.size() &&
                   steps[i + static_cast<std::size_t>(length)] == "-")
                ++length;
            // The step may exceed 7 here, since Play adds it to the bar: step 12 from bar 0 is the
            // middle of bar 1.
            Play(bar, static_cast<int>(i), loudness * (i % 8 == 0 ? 1 : 0.85),
                 play(PitchOf(steps[i]), length * _bar / 8));
        }
    }

private:
    // Varies time and loudness, because nobody plays like a clock.
    void Play(int bar, int step, double loudness, const Samples& samples) {
        // Odd steps come late by the swing: 0.25 of a step in a bar of 2.7 seconds is 84 ms. The
        // slip, below 8 ms, only ever delays.
        const double late = step % 2 ? _swing : 0;
        const double slip = 0.008 * (_hand() % 1000 / 1000.0);
        const double force = 0.85 + 0.15 * (_hand() % 1000 / 1000.0);
        AddAround(_track, (bar + (step + late) / 8.0) * _bar + slip, loudness * force, samples);
    }

    double _bar;
    double _swing; // delay of every second step, in steps
    Samples _track;
    std::mt19937 _hand{5};
};

// Sing passes a length to every instrument, but this one rings for a time of its own and ignores
// it.
Samples PlayKalimba(double pitch, double) { return Kalimba(pitch); }
Samples PlayGlockenspiel(double pitch, double) { return Glockenspiel(pitch); }

// One chord for each bar. A section has eight, as many as its tunes have bars.
const std::string verse = "G Em C D G Bm C D";
const std::string refrain = "C G/B Am D Em C D7 G";
const std::string evening = "Em C G D Em C Am D7";
const std::string rest = "G C G C Em C D D7";

const std::string morningTune =
    "D5 - B4 - G4 - A4 - | B4 - - - - . . . | E5 - D5 - B4 - G4 - | A4 - - - - . . . |"
    "D5 - B4 - G4 - A4 B4 | D5 - - - B4 - . . | G4 - A4 - B4 - G4 - | A4 - - - . . . .";
const std::string walkTune =
    "D5 - - B4 - - G4 - | B4 - - - - . . . | E5 - - D5 - - C5 - | D5 - - - - . . . |"
    "D5 - - B4 - - D5 - | F#5 - - - D5 - . . | E5 - D5 - C5 - B4 - | A4 - - - - . . .";
const std::string refrainTune =
    "G5 - E5 - C5 - E5 - | D5 - - - G5 - . . | E5 - C5 - A4 - C5 - | F#5 - - - D5 - . . |"
    "G5 - - E5 - - B4 - | C5 - E5 - G5 - . . | F#5 - E5 - D5 - C5 - | B4 - - - G4 - . .";
const std::string eveningTune =
    "G4 - - - B4 - - - | E5 - - - - - D5 - | B4 - - - D5 - - - | A4 - - - - - . . |"
    "G4 - - - B4 - - - | G5 - - - - - E5 - | C5 - - - E5 - - - | D5 - - - - - - .";

// Holds references and pointers to the strings above, so these must outlive it. A null tune means
// that the instrument rests.
struct Section {
    const std::string& chords;
    const std::string* kalimba;
    const std::string* whistle;
    bool isFull; // with bass and shaker
    bool hums;
    bool hasBirds;
};

const std::vector<Section> day = {
    {verse, &morningTune, nullptr, false, false, false},      {verse, nullptr, &walkTune, true, false, false},
    {refrain, &refrainTune, nullptr, true, true, false},      {rest, nullptr, nullptr, false, false, true},
    {evening, nullptr, &eveningTune, false, true, false},     {verse, &walkTune, nullptr, true, false, false},
    {refrain, &refrainTune, &refrainTune, true, true, false}, {rest, nullptr, nullptr, false, true, true},
};

const std::string danceChords = "G G C G G G D D Em C G D G C D G";
const std::string danceTune =
    "D5 - B4 D5 G5 - D5 B4 | D5 - B4 A4 G4 - A4 B4 | C5 - E5 C5 G5 - E5 C5 | B4 - D5 B4 A4 - G4 - |"
    "D5 - B4 D5 G5 - D5 B4 | D5 - B4 A4 G4 - A4 B4 | A4 - D5 F#5 A5 - F#5 D5 | A4 B4 C5 A4 D5 - - - |"
    "G5 - E5 G5 B5 - G5 E5 | E5 - G5 E5 C5 - D5 E5 | D5 - G5 D5 B4 - D5 B4 | A4 - B4 C5 D5 - E5 F#5 |"
    "G5 - D5 B4 D5 - B4 G4 | E5 - C5 E5 G5 - E5 C5 | F#5 - D5 A4 C5 - B4 A4 | G4 - B4 D5 G5 - - -";

} // namespace

Samples MakeFarmMusic() {
    // Counts eight bars for each section, which must match its number of chords.
    Band band(static_cast<int>(day.size()) * 8, 2.7, 0.25);
    int bar = 0;
    for (const Section& section : day) {
        // Sing places the tunes of the whole section at once, so it must run before the chord loop
        // moves the bar on. The whistle is softer when the kalimba plays too.
        if (section.kalimba) band.Sing(bar, *section.kalimba, 0.4, PlayKalimba);
        if (section.whistle) band.Sing(bar, *section.whistle, section.kalimba ? 0.07 : 0.11, Whistle);
        for (const auto& chord : Split(section.chords)) {
            band.Pick(bar, chord, 0.42, 0.65);
            if (section.isFull) band.Bass(bar, chord, 0.22);
            if (section.isFull) band.Shake(bar, 0.05);
            if (section.hums) band.Hum(bar, chord, 0.045);
            if (section.hasBirds) band.Chirp(bar, 0.03);
            ++bar;
        }
    }
    return band.InRoom(0.35);
}

Samples MakeHurryMusic() {
    Band band(16, 1.8, 0.1);
    band.Sing(0, danceTune, 0.38, PlayKalimba);
    // Doubles the tune softly. Each call draws its own slips, so the two instruments are up to 8
    // ms apart.
    band.Sing(0, danceTune, 0.07, PlayGlockenspiel);
    int bar = 0;
    for (const auto& chord : Split(danceChords)) {
        // The low dullness makes the guitar brighter than in the farm music: String filters its
        // noise at 8150 Hz instead of 3650.
        band.Pick(bar, chord, 0.4, 0.15);
        band.Bass(bar, chord, 0.25);
        band.Clap(bar, 0.22);
        band.Shake(bar, 0.05);
        ++bar;
    }
    return band.InRoom(0.25);
}

} // namespace Sounds
