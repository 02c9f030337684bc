/*
 * Keeps the slider, its labels and the step stored in the purchases in agreement. While the
 * closest step changes, only the labels and the haptic click follow; OnStepChanged writes the step
 * to the purchases, whose stream then updates slider and labels. During certain tutorial steps the
 * slider is locked at One, and the earlier step comes back afterwards.
 */
#include "Tillwick.Game/ui/hud/UIPlantingToggle.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPlantingToggle> listed;

static const char* MeaningOf(UpgradeStep step) {
    switch (step) {
    case UpgradeStep::One:
        return "plantingcontrol.one";
    case UpgradeStep::Ten:
        return "plantingcontrol.ten";
    case UpgradeStep::Milestone:
        return "plantingcontrol.milestone";
    // Max is described here.
    default:
        return "plantingcontrol.all";
    }
}

void UIPlantingToggle::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPlantingToggle>(info)
        .Field("toggleSlider", &UIPlantingToggle::_toggleSlider)
        .Field("sliderText", &UIPlantingToggle::_sliderText)
        .Field("milestoneIcon", &UIPlantingToggle::_milestoneIcon)
        .Field("Meaning", &UIPlantingToggle::_meaning);
}

void UIPlantingToggle::OnStart() {
    const auto& closest = _toggleSlider->OnClosestStepChanged;
    Add(closest.Subscribe([this](int position) { UpdateVisuals(GetUpgradeStep(position)); }));
    // Distinct drops repeats of the same position, so that each click marks a change.
    Add(closest.Distinct().Subscribe([this](int) { _haptics->Click(); }));
    Add(_toggleSlider->OnStepChanged.Subscribe(
        [this](int position) { _purchases->SetUpgradeStep(GetUpgradeStep(position)); }));
    // This also covers steps that don't come from the slider, such as those set by SetLocked.
    Add(_purchases->upgradeStep.Subscribe([this](UpgradeStep step) {
        _toggleSlider->SetWithoutNotice(static_cast<float>(step));
        UpdateVisuals(step);
    }));
    // Without goals there is no lock. The subscriptions above are needed either way, so they come
    // before this return.
    if (!_goals) return;
    Add(Kiln::CombineLatest(_goals->VisualStep, _player->PlayerGoalStep, IsPlantingLockStep)
            .Distinct()
            .Subscribe([this](bool locked) { SetLocked(locked); }));
}

bool UIPlantingToggle::IsPlantingLockStep(std::int32_t visualStep, std::int32_t playerGoalStep) {
    using enum TutorialStep;
    // The visual step must be past enter_planting_mode, not at it, while the player's goal is one
    // of the two steps below.
    return visualStep > static_cast<std::int32_t>(enter_planting_mode) &&
           (playerGoalStep == static_cast<std::int32_t>(plant_carrots) ||
            playerGoalStep == static_cast<std::int32_t>(exit_planting_mode));
}

void UIPlantingToggle::SetLocked(bool locked) {
    // A saved step doubles as the locked flag. Without this check, a second lock would set the
    // earlier step again while locked, and a first call with false would reset the player's step
    // to One.
    if (locked == _stepBeforeLock.has_value()) return;
    const auto before = std::exchange(_stepBeforeLock, std::nullopt);
    // Locking at Ten saves Ten and sets One; unlocking then finds Ten in before and sets it again.
    // The current step has to be saved before the last line changes it.
    if (locked) _stepBeforeLock = _purchases->upgradeStep.Value();
    _toggleSlider->SetInteractable(!locked);
    _purchases->SetUpgradeStep(before.value_or(UpgradeStep::One));
}

UpgradeStep UIPlantingToggle::GetUpgradeStep(int position) {
    // Positions are the enum's own values, so Max must stay the greatest. Anything outside 0 to
    // Max becomes One.
    const bool isStep = position >= 0 && position <= static_cast<int>(UpgradeStep::Max);
    return isStep ? static_cast<UpgradeStep>(position) : UpgradeStep::One;
}

void UIPlantingToggle::UpdateVisuals(UpgradeStep step) {
    if (step == UpgradeStep::One) _sliderText->SetText("x1");
    if (step == UpgradeStep::Ten) _sliderText->SetText("x10");
    if (step == UpgradeStep::Max) _sliderText->SetText(_loc->Text("plantingcontrol.max"));
    // The icon takes the place of the text at Milestone, which is why no text is set for that step
    // above.
    _milestoneIcon->SetActive(step == UpgradeStep::Milestone);
    _sliderText->Object().SetActive(step != UpgradeStep::Milestone);
    _meaning->SetText(_loc->Text(MeaningOf(step)));
}

} // namespace Quorvel::Tillwick
