#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/settings/SteppedSlider.h"

#include <optional>

namespace Quorvel::Tillwick {

class Haptics;
class ILocalizationService;
class PlayerData;
class Purchases;
class TutorialPlayerGoals;
enum class UpgradeStep;

// The slider for how much one tap plants: one, ten, up to the next milestone, or all that can be paid.
// The tutorial's first carrots are planted one by one.
class UIPlantingToggle : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(Purchases& purchases, const Haptics& haptics, const ILocalizationService& loc,
              const PlayerData& player, const TutorialPlayerGoals* goals);
    static constexpr auto Injection = &UIPlantingToggle::Init;
    void OnStart() override;

    // The step at that position of the slider.
    static UpgradeStep GetUpgradeStep(int position);
    void UpdateVisuals(UpgradeStep step);

    static bool IsPlantingLockStep(std::int32_t visualStep, std::int32_t playerGoalStep);
    void SetLocked(bool locked);

private:
    Purchases* _purchases = nullptr;
    const Haptics* _haptics = nullptr;
    const ILocalizationService* _loc = nullptr;
    const PlayerData* _player = nullptr;
    const TutorialPlayerGoals* _goals = nullptr;
    std::optional<UpgradeStep> _stepBeforeLock;
    Kiln::Ref<SteppedSlider> _toggleSlider;
    Kiln::Ref<Kiln::Text> _sliderText;
    Kiln::Ref<Kiln::SceneObject> _milestoneIcon;
};

} // namespace Quorvel::Tillwick
