#include "Tillwick.Game/cloud/sync/FarmChoice.h"

namespace Quorvel::Tillwick {

FarmChoice ChooseFarm(const FarmFacts& facts) {
    using enum FarmChoice;
    // 1. The server has no farm.
    if (!facts.serverHasFarm) return Ours;
    // 2. Replacing ours loses nothing, and the player hasn't seen it yet.
    if (!facts.isShown && (!facts.hasPlayed || facts.isLost)) return Theirs;
    // 3. The server's demand overrules all that is known here.
    if (facts.isDemanded) return ServerDecides;
    // 4. Ours has grown from theirs.
    if (facts.isKnown) return Ours;
    // 5. This device may have sent theirs and forgotten it.
    if (facts.isOlder && !facts.isFromElsewhere) return Ours;
    // 6. Each may have something that the other one lacks.
    return PlayerDecides;
}

} // namespace Quorvel::Tillwick
