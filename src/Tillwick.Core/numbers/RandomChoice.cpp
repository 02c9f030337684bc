/*
 * Hides the object at the stored index, then draws a new index and shows the object there.
 */
#include "Tillwick.Core/numbers/RandomChoice.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<RandomChoice> listed;

void RandomChoice::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RandomChoice>(info)
        .Field("objectPool", &RandomChoice::objectPool)
        .Field("currentIndex", &RandomChoice::currentIndex);
}

void RandomChoice::OnCreated() {
    if (objectPool.empty()) return;
    // Hiding comes before the draw, which may give the same index again; that object must end up
    // shown.
    objectPool.at(currentIndex)->SetActive(false);
    currentIndex = Kiln::Random::Shared().Next(0, static_cast<int>(objectPool.size()));
    objectPool.at(currentIndex)->SetActive(true);
}

} // namespace Quorvel
