#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

class Prestige;

// A sack that fills with the seeds of the harvest.
class HarvestSeedBagAnim : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void AnimationStartEvent();
    Kiln::Stream<std::string> RollingProfitText() const;

private:
    Kiln::Routine PlayRisingSounds();

    Kiln::Need<const Prestige> _prestige{*this};
    const Kiln::Property<BigDouble> _seeds;
};

} // namespace Quorvel::Tillwick
