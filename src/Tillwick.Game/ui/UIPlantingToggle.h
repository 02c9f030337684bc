#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/SteppedSlider.h"

namespace Quorvel::Tillwick {

class Haptics;
class ILocalizationService;
class Purchases;
enum class UpgradeStep;

// The slider for how much one tap plants: one, ten, up to the next milestone, or all that can be paid.
class UIPlantingToggle : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(Purchases& purchases, const Haptics& haptics, const ILocalizationService& loc);
    static constexpr auto Injection = &UIPlantingToggle::Init;
    void OnStart() override;

    // The step at that position of the slider.
    static UpgradeStep GetUpgradeStep(int position);
    void UpdateVisuals(UpgradeStep step);

private:
    Purchases* _purchases = nullptr;
    const Haptics* _haptics = nullptr;
    const ILocalizationService* _loc = nullptr;
    Kiln::Ref<SteppedSlider> _toggleSlider;
    Kiln::Ref<Kiln::Text> _sliderText;
    Kiln::Ref<Kiln::SceneObject> _milestoneIcon;
};

} // namespace Quorvel::Tillwick
