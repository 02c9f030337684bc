#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class Prestige;

// A sack that fills with the seeds of the harvest.
class HarvestSeedBagAnim : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Prestige& prestige) { _prestige = &prestige; }
    static constexpr auto Injection = &HarvestSeedBagAnim::Init;

    void AnimationStartEvent();
    Kiln::Stream<std::string> RollingProfitText() const;

private:
    Kiln::Routine PlayRisingSounds();

    const Prestige* _prestige = nullptr;
    const Kiln::Property<BigDouble> _seeds;
};

} // namespace Quorvel::Tillwick
