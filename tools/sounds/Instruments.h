#pragma once

#include <string_view>
#include <vector>

namespace Sounds {

constexpr int rate = 44100;

// What is heard, sample by sample. Instruments play between -1 and 1.
using Samples = std::vector<float>;

// The pitch of a note such as "C4" or "F#5", in Hz.
double PitchOf(std::string_view note);

// --- Instruments; the seed makes each note a little different, as a hand does ---

// A string that is plucked: the duller, the warmer.
Samples String(double pitch, double seconds, double dullness, unsigned seed = 1);

// Something that is struck and rings in several tones. The higher ones die sooner.
struct Tone {
    double ratio; // to the pitch
    double loudness;
    double ring; // seconds until it is gone
};
Samples Struck(double pitch, const std::vector<Tone>& tones);
Samples Kalimba(double pitch);
Samples Glockenspiel(double pitch);
Samples Wood(double pitch); // a wooden block, or a knuckle on a box

// Somebody who whistles.
Samples Whistle(double pitch, double seconds);
// Reeds of an old harmonium that swell and go.
Samples Reeds(double pitch, double seconds);
// A tone that slides, such as a drop that falls.
Samples Slide(double from, double to, double seconds);
// Wind, cloth or leaves: noise around a pitch that slides. It swells until the share of its time, then goes.
Samples Rustle(double from, double to, double seconds, double swell = 0.3, unsigned seed = 1);
// A soft beat. Its overtones are there for the small speakers of phones.
Samples Thump(double pitch);

// --- Putting them together ---

struct Part {
    double start; // in seconds
    double loudness;
    Samples samples;
};
Samples Mix(const std::vector<Part>& parts);
// Adds to a track from that second on. What goes beyond its end goes on at its beginning.
void AddAround(Samples& track, double start, double loudness, const Samples& samples);

// The same in a small room. A loop is heard in it as if it had played before.
Samples InRoom(const Samples& samples, double share, bool isLoop = false);

} // namespace Sounds
