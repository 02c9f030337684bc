#include "Tillwick.Game/farm/season/HarvestSeedBagAnim.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Audio/RisingSound.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/numbers/RollingValues.h"
#include "Tillwick.Game/farm/season/Prestige.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestSeedBagAnim> listed;

void HarvestSeedBagAnim::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestSeedBagAnim>(info)
        .Member("RollingProfitText", &HarvestSeedBagAnim::RollingProfitText)
        .Operation("AnimationStartEvent", &HarvestSeedBagAnim::AnimationStartEvent);
}

void HarvestSeedBagAnim::AnimationStartEvent() {
    _seeds.Set(_prestige->SeedsAvailable.Value());
    Play(PlayRisingSounds());
}

Kiln::Stream<std::string> HarvestSeedBagAnim::RollingProfitText() const {
    return RXExt::ToRollingObservable(_seeds, 2, 2).Map([](BigDouble seeds) {
        return "+" + PlayerNumbers::Amount(seeds);
    });
}

Kiln::Routine HarvestSeedBagAnim::PlayRisingSounds() {
    for (int i = 0; i < 25; ++i) {
        Get<RisingSound>()->Play();
        co_await Kiln::Seconds(0.08F);
    }
}

} // namespace Quorvel::Tillwick
