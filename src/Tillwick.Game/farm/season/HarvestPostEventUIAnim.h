#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class PlotFactors;

// Shows by how much all seeds together multiply the profit. The number rolls up while new seeds pour in.
class HarvestPostEventUIAnim : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);

    void AnimationStartEvent();
    Kiln::Stream<std::string> RollingProfitText() const;
    Kiln::Stream<float> ProfitSlider() const;

private:
    Kiln::Stream<BigDouble> Rolling() const;

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const PlotFactors> _factors{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Property<BigDouble> _times;
};

} // namespace Quorvel::Tillwick
