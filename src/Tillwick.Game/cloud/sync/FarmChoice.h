#pragma once

namespace Quorvel::Tillwick {

// Which farm to keep: this device's (Ours) or the server's (Theirs).
enum class FarmChoice { Ours, Theirs, ServerDecides, PlayerDecides };

// What a sync knows about the server's farm and this device.
struct FarmFacts {
    bool serverHasFarm = true;
    bool isDemanded = false;      // the server demands that we take its farm
    bool isFromElsewhere = false; // the server says that its farm was saved by another device
    bool isKnown = false;         // ours has grown from the server's
    bool isOlder = false;         // the server's farm is the same player's, and older than all known copies
    bool isLost = false;          // this device had the server's until its save was damaged
    bool hasPlayed = true;        // somebody has played on this device
    bool isShown = true;          // the player already sees a farm
};

// Decides by the first rule that fits.
FarmChoice ChooseFarm(const FarmFacts& facts);

} // namespace Quorvel::Tillwick
