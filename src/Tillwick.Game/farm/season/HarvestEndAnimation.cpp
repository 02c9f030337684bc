#include "Tillwick.Game/farm/season/HarvestEndAnimation.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Audio/RisingSound.h"

#include <cmath>
#include <numbers>

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestEndAnimation> listed;

void HarvestEndAnimation::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestEndAnimation>(info)
        .Field("CollectParticles", &HarvestEndAnimation::_collectParticles)
        .Field("Radius", &HarvestEndAnimation::_radius)
        .Operation("SpawnParticles", &HarvestEndAnimation::SpawnParticles);
}

Kiln::Routine HarvestEndAnimation::Spawn() {
    const auto random = [] { return static_cast<float>(Kiln::Random::Shared().NextDouble()); };
    for (int i = 0; i < 25; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * random();
        const float distance = _radius * std::sqrt(random());
        auto place = Object().transform.Position();
        place.x += distance * std::cos(angle);
        place.y += distance * std::sin(angle);
        _instantiator->Instantiate(_collectParticles, place).Destroy(1);
        Get<RisingSound>()->Play();
        co_await Kiln::Seconds(Kiln::Mix(0.01F, 0.1F, random()));
    }
}

} // namespace Quorvel::Tillwick
