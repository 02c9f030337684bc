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
    auto& random = Kiln::Random::Shared();
    for (int i = 0; i < 25; ++i) {
        const auto offset = random.InsideUnitCircle();
        auto place = Object().transform.Position();
        place.x += _radius * offset.x;
        place.y += _radius * offset.y;
        _instantiator->Instantiate(_collectParticles, place).Destroy(1);
        Get<RisingSound>()->Play();
        co_await Kiln::Seconds(random.Between(0.01F, 0.1F));
    }
}

} // namespace Quorvel::Tillwick
