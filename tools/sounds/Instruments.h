#pragma once

#include <string_view>
#include <vector>

namespace Sounds {

constexpr int rate = 44100;

// A sound, sample by sample. Instruments play between -1 and 1.
using Samples = std::vector<float>;

// Returns the pitch of a note such as "C4" or "F#5", in Hz.
double PitchOf(std::string_view note);

// --- Instruments; the seed makes each note a little different, as a hand does ---

// A plucked string. Dullness, from 0 to 1, makes it warmer.
Samples String(double pitch, double seconds, double dullness, unsigned seed = 1);

// Something that is struck and rings in several tones. The higher ones should fade sooner.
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
// Reeds of an old harmonium that swell and fade.
Samples Reeds(double pitch, double seconds);
// A tone that slides, such as a drop that falls.
Samples Slide(double from, double to, double seconds);
// Wind, cloth or leaves: noise around a pitch that slides. It swells for this share of the time, then fades.
Samples Rustle(double from, double to, double seconds, double swell = 0.3, unsigned seed = 1);
// A soft beat. Its overtones make it audible on the small speakers of phones.
Samples Thump(double pitch);

// --- Combining sounds ---

struct Part {
    double start; // in seconds
    double loudness;
    Samples samples;
};
Samples Mix(const std::vector<Part>& parts);
// Adds a sound to a track from this second on. What exceeds the track continues at its beginning.
void AddAround(Samples& track, double start, double loudness, const Samples& samples);

// Adds the echoes of a small room. A loop begins with the echoes of its own end.
Samples InRoom(const Samples& samples, double share, bool isLoop = false);

} // namespace Sounds
