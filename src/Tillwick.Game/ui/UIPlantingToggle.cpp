/*
 * Lets the player choose how much one tap plants, and keeps the slider, its label and the shared
 * purchase setting in step. While the slider moves, only the label and icon follow the closest
 * step; the setting changes when the slider reports OnStepChanged. A change of the setting, from
 * here or elsewhere, comes back through upgradeStep and moves the slider.
 */
#include "Tillwick.Game/ui/UIPlantingToggle.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/farm/Haptics.h"
#include "Tillwick.Game/farm/money/Purchases.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPlantingToggle> listed;

void UIPlantingToggle::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPlantingToggle>(info)
        .Field("toggleSlider", &UIPlantingToggle::_toggleSlider)
        .Field("sliderText", &UIPlantingToggle::_sliderText)
        .Field("milestoneIcon", &UIPlantingToggle::_milestoneIcon);
}

void UIPlantingToggle::Init(Purchases& purchases, const Haptics& haptics, const ILocalizationService& loc) {
    _purchases = &purchases;
    _haptics = &haptics;
    _loc = &loc;
}

void UIPlantingToggle::OnStart() {
    const auto& closest = _toggleSlider->OnClosestStepChanged;
    Add(closest.Subscribe([this](int position) { UpdateVisuals(GetUpgradeStep(position)); }));
    // Distinct keeps the phone from clicking again when the same step is reported twice in a row.
    Add(closest.Distinct().Subscribe([this](int) { _haptics->Click(); }));
    Add(_toggleSlider->OnStepChanged.Subscribe(
        [this](int position) { _purchases->SetUpgradeStep(GetUpgradeStep(position)); }));
    Add(_purchases->upgradeStep.Subscribe([this](UpgradeStep step) {
        // Set without notice, because a notice would send the step back to the setting it just
        // came from.
        _toggleSlider->SetWithoutNotice(static_cast<float>(step));
        UpdateVisuals(step);
    }));
}

UpgradeStep UIPlantingToggle::GetUpgradeStep(int position) {
    // Positions are the numeric values of UpgradeStep, from 0 to Max; one outside, such as -1,
    // counts as One.
    const bool isStep = position >= 0 && position <= static_cast<int>(UpgradeStep::Max);
    return isStep ? static_cast<UpgradeStep>(position) : UpgradeStep::One;
}

void UIPlantingToggle::UpdateVisuals(UpgradeStep step) {
    if (step == UpgradeStep::One) _sliderText->SetText("x1");
    if (step == UpgradeStep::Ten) _sliderText->SetText("x10");
    if (step == UpgradeStep::Max) _sliderText->SetText(_loc->Text("plantingcontrol.max"));
    _milestoneIcon->SetActive(step == UpgradeStep::Milestone);
    _sliderText->Object().SetActive(step != UpgradeStep::Milestone);
}

} // namespace Quorvel::Tillwick
