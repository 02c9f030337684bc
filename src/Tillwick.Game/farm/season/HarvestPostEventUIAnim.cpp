/*
 * Rolls the profit factor of the player's seeds up, as a text and as a slider. AnimationStartEvent
 * computes the factor from the current seed count and puts it into _times. Both outputs derive
 * from that one property through Rolling, so they climb with the same duration and reach their
 * ends together.
 */
#include "Tillwick.Game/farm/season/HarvestPostEventUIAnim.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/numbers/RollingValues.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestPostEventUIAnim> listed;

void HarvestPostEventUIAnim::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestPostEventUIAnim>(info)
        .Member("RollingProfitText", &HarvestPostEventUIAnim::RollingProfitText)
        .Member("ProfitSlider", &HarvestPostEventUIAnim::ProfitSlider);
}

void HarvestPostEventUIAnim::AnimationStartEvent() {
    _times.Set(_factors->PrestigeMultiplier(_game->CurrentLocation.PrestigePoints.Value()));
}

Kiln::Stream<BigDouble> HarvestPostEventUIAnim::Rolling() const {
    return RXExt::ToRollingObservable(_times, 2, 2);
}

Kiln::Stream<std::string> HarvestPostEventUIAnim::RollingProfitText() const {
    return Rolling().Map([&texts = *_texts](BigDouble times) {
        return texts.Text("Harvest.Seeds.Together", {PlayerNumbers::Amount(times)});
    });
}

Kiln::Stream<float> HarvestPostEventUIAnim::ProfitSlider() const {
    return Rolling().Map([all = Kiln::ReadOnlyProperty(_times)](BigDouble times) {
        // The slider shows the rolled part of the final factor: 1.5 out of 6 gives 0.25. A final
        // factor of zero gives 0, as there is nothing to divide by.
        return all.Value() == 0 ? 0 : (times / all.Value()).ToFloat();
    });
}

} // namespace Quorvel::Tillwick
