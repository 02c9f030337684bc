#include "Tillwick.Game/cloud/sync/FarmChoice.h"

namespace Quorvel::Tillwick {

FarmChoice ChooseFarm(const FarmFacts& facts) {
    using enum FarmChoice;
    // 1. Nothing stands in the way of ours.
    if (!facts.isThere) return Ours;
    // 2. With ours nothing would be lost, and the player hasn't seen it yet.
    if (!facts.isShown && (!facts.hasPlayed || facts.isLost)) return Theirs;
    // 3. What the server demands counts, whatever is known here.
    if (facts.isDemanded) return ServerDecides;
    // 4. Ours has all that is in theirs.
    if (facts.isKnown) return Ours;
    // 5. This device may have sent it and forgotten.
    if (facts.isOlder && !facts.isFromElsewhere) return Ours;
    // 6. Each may have something that the other one lacks.
    return PlayerDecides;
}

} // namespace Quorvel::Tillwick
