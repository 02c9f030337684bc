/*
 * Builds a list of short named sounds, such as coins, an engine and bird calls, each with its
 * loudness. Small helpers turn notes or a few numbers into Samples by collecting Parts, which Mix
 * adds up. Four functions put the results into Effects, and MakeEffects joins these groups in a
 * fixed order. The sounds share no state and every noise gets a fixed seed, so each call returns
 * the same samples. The loudness in dB is only stored beside the samples, not applied to them.
 */
#include "Effects.h"

#include <sstream>

namespace Sounds {

namespace {

using Instrument = Samples (*)(double pitch);

// Plays notes one after another, this many seconds apart.
Samples Run(Instrument instrument, const std::string& notes, double gap) {
    // Mix adds overlapping parts, so a note rings on under the next ones. "D5 G5 B5" with a gap of
    // 0.07 starts its notes at 0, 0.07 and 0.14 seconds.
    std::vector<Part> parts;
    std::istringstream words(notes);
    for (std::string note; words >> note;)
        parts.push_back({static_cast<double>(parts.size()) * gap, 1, instrument(PitchOf(note))});
    return Mix(parts);
}

// Plays a guitar's strings, from the lowest to the highest.
Samples Strum(const std::string& notes, double gap = 0.022) {
    std::vector<Part> parts;
    std::istringstream words(notes);
    for (std::string note; words >> note;) {
        // The count so far delays the string and, plus one, seeds its noise, so that no two
        // strings of a strum start from the same noise. The notes must come lowest first, as
        // nothing sorts them.
        const auto number = static_cast<unsigned>(parts.size());
        parts.push_back({number * gap, 1, String(PitchOf(note), 1.5, 0.45, number + 1)});
    }
    return Mix(parts);
}

// Two coins that touch.
Samples Clink(double pitch) {
    const Samples high = Struck(pitch * 1.335, {{1, 1, 0.3}, {2.41, 0.4, 0.12}, {4.1, 0.2, 0.05}});
    return Mix({{0, 0.5, Struck(pitch, {{1, 1, 0.1}, {2.57, 0.5, 0.06}})}, {0.045, 1, high}});
}

// A small old engine that speeds up or slows down. Its speeds are in beats per second.
Samples Engine(double seconds, double from, double to) {
    std::vector<Part> parts;
    unsigned beat = 0;
    // The speed at each beat sets the wait for the next: from 9 to 19 beats per second, the first
    // gap is 1/9 = 0.11 seconds and the last ones are near 0.054. Both speeds must be above zero.
    // Beats stop 0.1 seconds early, but the last thump takes 0.22 seconds and may ring past the
    // end.
    for (double time = 0; time < seconds - 0.1; time += 1 / (from + (to - from) * time / seconds)) {
        // Items in braces are evaluated from left to right, so ++beat takes effect before the
        // pitch reads it. Odd beats are louder and higher than even ones.
        parts.push_back({time, ++beat % 2 ? 1.0 : 0.8, Thump(beat % 2 ? 92 : 84)});
        parts.push_back({time + 0.01, 0.25, Rustle(900, 350, 0.07, 0.1, beat)});
    }
    return Mix(parts);
}

// A friendly horn in two notes.
Samples Horn(double seconds) {
    // The tones ring for several times the horn's length, so they stay strong until it is cut: the
    // lowest still has 0.001^(1/6), about a third, of its strength.
    const auto note = [&](const char* name) {
        return Struck(
            PitchOf(name),
            {{1, 1, seconds * 6}, {2, 0.7, seconds * 6}, {3, 0.5, seconds * 5}, {4, 0.25, seconds * 4}});
    };
    Samples horn = Mix({{0, 1, note("G4")}, {0, 0.8, note("B4")}});
    // The cut would click, so 800 samples, about 18 ms, are faded at each end. A horn must be at
    // least that long; 0.13 seconds give 5733 samples.
    horn.resize(static_cast<std::size_t>(seconds * rate));
    for (std::size_t i = 0; i < 800; ++i) {
        const float fade = static_cast<float>(i) / 800;
        horn[i] *= fade;
        horn[horn.size() - 1 - i] *= fade;
    }
    return horn;
}

// A shower passes by.
Samples Shower() {
    Samples shower = Mix({{0, 1, Rustle(2300, 3000, 9, 0.3, 14)}, {0, 0.4, Rustle(900, 700, 9, 0.3, 15)}});
    for (unsigned i = 0; i < 120; ++i) { // drops at evenly spread times, but without a rhythm
        // Keeps only the fraction: drop 1 gets 0.618 and starts at 1 + 6 * 0.618 = 4.7 seconds.
        // Drops start between seconds 1 and 7 of the 9, so AddAround never wraps one to the
        // beginning.
        const double place = i * 0.6180339887 - static_cast<int>(i * 0.6180339887);
        const double pitch = 700 + 1500 * (i * 0.7548776662 - static_cast<int>(i * 0.7548776662));
        AddAround(shower, 1 + 6 * place, i % 7 ? 0.1 : 0.25, Slide(pitch, pitch * 1.5, 0.035));
    }
    return shower;
}

// Something lands on the ground, with some dust.
Samples Landing() { return Mix({{0, 1, Thump(105)}, {0.01, 0.5, Rustle(1600, 300, 0.3, 0.08, 2)}}); }

// Calls of the little bird. Each is a short rising whistle, then a falling one.
Samples Chirp(double pitch, int calls) {
    std::vector<Part> parts;
    for (int i = 0; i < calls; ++i) {
        // A call takes 0.14 seconds, with a gap of 0.01 between its whistles, which leaves 0.03
        // seconds of silence before the next call.
        parts.push_back({i * 0.17, 0.7, Slide(pitch, pitch * 1.35, 0.05)});
        parts.push_back({i * 0.17 + 0.06, 1, Slide(pitch * 1.3, pitch * 0.95, 0.08)});
    }
    return Mix(parts);
}

std::vector<Effect> MakeTouches() {
    return {
        {"button", -23, Mix({{0, 1, Wood(740)}, {0, 0.25, Slide(420, 300, 0.04)}})},
        {"popup-open", -22,
         Mix({{0, 0.6, Rustle(500, 1900, 0.2, 0.6, 3)}, {0.03, 0.8, Run(Kalimba, "D5 G5", 0.06)}})},
        {"popup-close", -24,
         Mix({{0, 0.7, Rustle(1700, 450, 0.18, 0.25, 4)}, {0.02, 0.5, Slide(480, 290, 0.12)}})},
        {"error", -21,
         Mix({{0, 1, Wood(660)},
              {0, 0.8, Slide(660, 600, 0.12)},
              {0.13, 1, Wood(524)},
              {0.13, 0.8, Slide(524, 470, 0.18)}})},
        {"banner", -18, InRoom(Run(Kalimba, "G5 B5 D6", 0.09), 0.5)},
    };
}

// The coins are one sound at four pitches, while the purses also vary their overtones. Where an
// effect has two rustles, their seeds differ, because equal ones would build both from the same
// noise.
std::vector<Effect> MakeFarm() {
    return {
        {"coin-1", -21, Clink(PitchOf("D6"))},
        {"coin-2", -21, Clink(PitchOf("E6"))},
        {"coin-3", -21, Clink(PitchOf("G6"))},
        {"coin-4", -21, Clink(PitchOf("B5"))},
        {"purse-1", -26, Struck(PitchOf("B6"), {{1, 1, 0.1}, {1.52, 0.7, 0.07}, {2.31, 0.4, 0.04}})},
        {"purse-2", -26, Struck(PitchOf("D7"), {{1, 1, 0.1}, {1.47, 0.7, 0.07}, {2.23, 0.4, 0.04}})},
        {"purse-3", -26, Struck(PitchOf("G6"), {{1, 1, 0.1}, {1.58, 0.7, 0.07}, {2.4, 0.4, 0.04}})},
        {"plant", -20, Mix({{0, 0.8, Slide(520, 190, 0.11)}, {0.03, 0.8, Rustle(1900, 500, 0.16, 0.1, 5)}})},
        {"ready", -24, Mix({{0, 0.7, Slide(390, 590, 0.06)}, {0.08, 1, Slide(590, 880, 0.08)}})},
        {"buy", -21,
         Mix({{0, 1, Struck(PitchOf("D5"), {{1, 1, 0.3}, {2, 0.25, 0.15}, {5.4, 0.2, 0.05}})},
              {0, 0.3, Rustle(2500, 1500, 0.06, 0.1, 6)}})},
        {"milestone", -20, Run(Glockenspiel, "D6 G6", 0.07)},
        {"claim", -17,
         InRoom(Mix({{0, 0.8, Run(Kalimba, "D5 G5 B5", 0.07)}, {0.14, 0.5, Clink(PitchOf("G6"))}}), 0.4)},
        {"bought", -17,
         InRoom(Mix({{0, 0.6, Clink(PitchOf("D6"))},
                     {0.09, 0.6, Clink(PitchOf("G6"))},
                     {0.02, 0.9, Strum("G4 B4 D5 G5", 0.03)}}),
                0.4)},
        {"unlock", -15,
         InRoom(Mix({{0, 1, Landing()}, {0.13, 0.7, Run(Kalimba, "G4 B4 D5 G5", 0.08)}}), 0.4)},
        {"unpack", -17,
         InRoom(Mix({{0, 1, Rustle(1800, 5200, 0.16, 0.2, 21)},
                     {0.1, 0.7, Rustle(3200, 1300, 0.22, 0.1, 22)},
                     {0.08, 0.9, Run(Kalimba, "G5 B5 D6", 0.06)}}),
                0.4)},
        {"padlock", -21,
         Mix({{0, 0.6, Wood(520)},
              {0.1, 0.6, Wood(560)},
              {0.27, 1, Struck(PitchOf("E6"), {{1, 1, 0.12}, {2.76, 0.6, 0.08}, {5.4, 0.3, 0.04}})},
              {0.29, 0.5, Slide(420, 900, 0.09)}})},
        {"harvest", -24,
         Mix({{0, 1, Rustle(900, 4200, 0.13, 0.6, 8)}, {0.07, 0.6, Rustle(3000, 1200, 0.2, 0.15, 9)}})},
        {"bed-done", -19, Run(Kalimba, "G5 B5 D6", 0.06)},
        {"seed", -26, Struck(PitchOf("G5"), {{1, 1, 0.08}, {2.7, 0.4, 0.03}})},
        {"tractor", -19, Engine(1.7, 9, 19)},
        {"tractor-waits", -28, Engine(2.1, 8, 8)},
        {"horn", -19, Mix({{0, 1, Horn(0.13)}, {0.19, 1, Horn(0.3)}})},
        {"transition", -22,
         Mix({{0, 1, Rustle(300, 1500, 1.1, 0.5, 10)}, {0.1, 0.25, Rustle(2000, 4000, 0.8, 0.5, 11)}})},
        {"rain", -26, Shower()},
        {"knock", -24, Mix({{0, 1, Wood(290)}, {0.13, 0.8, Wood(280)}})},
    };
}

std::vector<Effect> MakeBird() {
    // The seeds differ so that the three flaps are not copies. They end at 0.33 seconds, before
    // the chirp of bird-comes at 0.42.
    const Samples wings = Mix({{0, 1, Rustle(900, 1600, 0.09, 0.3, 31)},
                               {0.12, 1, Rustle(900, 1600, 0.09, 0.3, 32)},
                               {0.24, 0.8, Rustle(900, 1600, 0.09, 0.3, 33)}});
    const Samples pecks = Mix({{0, 1, Wood(880)}, {0.22, 1, Wood(840)}, {0.44, 1, Wood(900)}});
    return {
        {"bird-comes", -27, Mix({{0, 1, wings}, {0.42, 0.6, Chirp(2300, 1)}})},
        {"bird-hungry", -27, Chirp(2500, 3)},
        {"bird-wants-more", -28, Chirp(2300, 2)},
        {"bird-satisfied", -26, InRoom(Mix({{0, 1, Chirp(2100, 1)}, {0.3, 0.8, Chirp(1900, 1)}}), 0.4)},
        {"bird-eats", -22, Mix({{0, 1, pecks}, {0.8, 0.5, Chirp(2600, 2)}})},
    };
}

std::vector<Effect> MakeMoments() {
    // The glockenspiel plays the same notes 0.09 seconds later, about one gap of 0.085, so it
    // repeats each note around the time the kalimba plays the next. A shine of 0 silences it.
    const auto piece = [](const char* notes, double shine) {
        return InRoom(
            Mix({{0, 1, Run(Kalimba, notes, 0.085)}, {0.09, shine, Run(Glockenspiel, notes, 0.085)}}), 0.5);
    };
    const Samples cheer = Mix({{0, 0.8, Strum("G3 D4 G4 B4 D5 G5")},
                               {0.3, 0.8, Strum("C4 E4 G4 C5 E5")},
                               {0.6, 1, Strum("G3 D4 G4 B4 D5 G5")},
                               {0, 0.6, Run(Kalimba, "D5 G5", 0.15)},
                               {0.3, 0.6, Run(Kalimba, "E5 G5", 0.15)},
                               {0.6, 0.6, Run(Glockenspiel, "G5 B5 D6 G6", 0.07)}});
    // These notes start at 0, 0.1 and 0.2 seconds, so the strum that level-up adds at 0.3 falls
    // where a fourth would.
    const Samples rise = Run(Kalimba, "D5 G5 B5", 0.1);
    std::vector<Part> wobble;
    for (unsigned i = 0; i < 5; ++i) {
        wobble.push_back({i * 0.08, 0.5 + 0.1 * i, Wood(210 + 24.0 * i)});
        wobble.push_back({i * 0.08, 0.5, Rustle(700, 1500, 0.07, 0.2, 20 + i)});
    }
    return {
        {"level-up", -14,
         InRoom(Mix({{0, 0.9, rise},
                     {0.3, 1, Strum("G3 D4 G4 B4 D5 G5")},
                     {0.32, 0.7, Run(Glockenspiel, "D6 G6", 0.08)}}),
                0.5)},
        {"harvest-done", -13, InRoom(cheer, 0.5)},
        {"shoebox-wobble", -20, Mix(wobble)},
        {"shoebox-rare", -18, InRoom(Run(Glockenspiel, "D5 G5 A5 B5 D6 E6 G6 A6 B6 D7", 0.085), 0.5)},
        {"shoebox-burst", -14,
         InRoom(Mix({{0, 1, Landing()},
                     {0, 0.8, Slide(300, 1100, 0.12)},
                     {0.03, 0.8, Rustle(1500, 5000, 0.4, 0.1, 12)}}),
                0.3)},
        {"piece-locked", -18, piece("G5 B5", 0)},
        {"piece-bronze", -17, piece("G5 B5 D6", 0.1)},
        {"piece-silver", -16, piece("G5 A5 B5 D6", 0.25)},
        {"piece-gold", -15, piece("D5 G5 B5 D6 G6", 0.4)},
        {"piece-platinum", -14, piece("D5 G5 A5 B5 D6 G6 B6", 0.6)},
    };
}

} // namespace

std::vector<Effect> MakeEffects() {
    std::vector<Effect> all;
    // The elements of a braced list are const, so insert copies the effects with their samples.
    // The order here is the order of the result.
    for (auto& effects : {MakeTouches(), MakeFarm(), MakeBird(), MakeMoments()})
        all.insert(all.end(), effects.begin(), effects.end());
    return all;
}

} // namespace Sounds
