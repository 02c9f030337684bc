#pragma once

namespace Quorvel::Tillwick {

// Which farm goes on when the device and the server may have different ones.
enum class FarmChoice { Ours, Theirs, ServerDecides, PlayerDecides };

// What a sync knows about the server's farm and this device.
struct FarmFacts {
    bool isThere = true;          // another farm, which can be read
    bool isDemanded = false;      // by the server
    bool isFromElsewhere = false; // as the server says: another device has saved it
    bool isKnown = false;         // ours has grown from it
    bool isOlder = false;         // than all that is known, and has our player's id
    bool isLost = false;          // damage has taken just that one from here
    bool hasPlayed = true;        // somebody, on this device
    bool isShown = true;          // a farm, to the player
};

// Goes through all the rules. The first one that fits decides.
FarmChoice ChooseFarm(const FarmFacts& facts);

} // namespace Quorvel::Tillwick
