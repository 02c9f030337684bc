#include "Tillwick.Audio/DynamicClipWithOdds.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<DynamicClipWithOdds> listed;

void DynamicClipWithOdds::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DynamicClipWithOdds>(info).Base<DynamicClip>().Field("odds", &DynamicClipWithOdds::odds);
}

void DynamicClipWithOdds::Play() {
    if (static_cast<float>(Kiln::Random::Shared().NextDouble()) <= odds) DynamicClip::Play();
}

} // namespace Quorvel
