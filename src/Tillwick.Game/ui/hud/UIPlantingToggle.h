#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/parts/SteppedSlider.h"

#include <optional>

namespace Quorvel::Tillwick {

class Haptics;
class ILocalizationService;
class PlayerData;
class Purchases;
class TutorialPlayerGoals;
enum class UpgradeStep;

// The slider for how much one tap plants: one, up to the next ten or milestone, or as much as the player can
// pay. The tutorial's first carrots are planted one by one.
class UIPlantingToggle : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TutorialPlayerGoals* goals) { _goals = goals; }
    static constexpr auto Injection = &UIPlantingToggle::Init;
    void OnStart() override;

    // The step at that position of the slider.
    static UpgradeStep GetUpgradeStep(int position);
    void UpdateVisuals(UpgradeStep step);

    static bool IsPlantingLockStep(std::int32_t visualStep, std::int32_t playerGoalStep);
    void SetLocked(bool locked);

private:
    Kiln::Need<Purchases> _purchases{*this};
    Kiln::Need<const Haptics> _haptics{*this};
    Kiln::Need<const ILocalizationService> _loc{*this};
    Kiln::Need<const PlayerData> _player{*this};
    const TutorialPlayerGoals* _goals = nullptr; // null on an event's farm
    std::optional<UpgradeStep> _stepBeforeLock;
    Kiln::Ref<SteppedSlider> _toggleSlider;
    Kiln::Ref<Kiln::Text> _sliderText;
    Kiln::Ref<Kiln::SceneObject> _milestoneIcon;
    Kiln::Ref<Kiln::Text> _meaning; // what the step does, in words
};

} // namespace Quorvel::Tillwick
