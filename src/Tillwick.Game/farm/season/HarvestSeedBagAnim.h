#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

class FarmPlots;
class HarvestForecast;

// A sack that fills with the seeds of the harvest. The events of its animation call it.
class HarvestSeedBagAnim : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override { RollingProfitText.Set(""); } // of the last season
    void OnFrame() override;

    // From here on the seeds are counted, all of them in two seconds, and then those that grow meanwhile.
    void AnimationStartEvent();
    // Those of one more bed fall into the sack at once.
    void SeedHitAnimationEvent();
    void AnimationEndEvent();
    void SpawnCoinParticles() { Play(PlayRisingSounds()); }
    const Kiln::Property<std::string> RollingProfitText; // empty until then

private:
    void Show(BigDouble seeds);
    Kiln::Routine PlayRisingSounds();

    Kiln::Need<const HarvestForecast> _forecast{*this};
    Kiln::Need<const FarmPlots> _plots{*this};
    Kiln::Ref<DynamicClip> _eventEndClip;
    BigDouble _profitRollValue;
};

} // namespace Quorvel::Tillwick
