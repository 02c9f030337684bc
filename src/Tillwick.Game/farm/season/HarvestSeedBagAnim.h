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

// A sack that fills with the seeds of a harvest. Its animation calls the functions below.
class HarvestSeedBagAnim : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override { RollingProfitText.Set(""); } // the animation counts from the start
    void OnFrame() override;

    // Counts up to all seeds within two seconds, and then follows those that are still added.
    void AnimationStartEvent();
    // Adds the seeds of one more bed at once.
    void SeedHitAnimationEvent();
    void AnimationEndEvent();
    void SpawnCoinParticles() { Play(PlayRisingSounds()); }
    Kiln::Property<std::string> RollingProfitText; // empty before the count

private:
    void Show(BigDouble seeds);
    Kiln::Routine PlayRisingSounds();

    Kiln::Need<const HarvestForecast> _forecast{*this};
    Kiln::Need<const FarmPlots> _plots{*this};
    Kiln::Ref<DynamicClip> _eventEndClip;
    BigDouble _profitRollValue;
};

} // namespace Quorvel::Tillwick
