/*
 * Combines the harvest requirement with the count of unlocked plots into the texts and the
 * progress of a popup. The results are streams, so they follow both numbers as they change.
 */
#include "Tillwick.Game/farm/season/UIPrestigePopup.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPrestigePopup> listed;

void UIPrestigePopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPrestigePopup>(info)
        .Member("HarvestRequirement", &UIPrestigePopup::HarvestRequirement)
        .Member("OpenBeds", &UIPrestigePopup::OpenBeds)
        .Member("Progress", &UIPrestigePopup::Progress);
}

Kiln::Stream<std::string> UIPrestigePopup::HarvestRequirement() const {
    return _prestige->HarvestRequirement.Map(
        [&texts = *_texts](int beds) { return texts.Text("PrestigeLockedPopup.description", {beds}); });
}

Kiln::Stream<std::string> UIPrestigePopup::OpenBeds() const {
    return Kiln::CombineLatest(
        _plots->UnlockedPlots.Count(), _prestige->HarvestRequirement,
        [](std::size_t open, int needed) { return std::to_string(open) + "/" + std::to_string(needed); });
}

Kiln::Stream<float> UIPrestigePopup::Progress() const {
    // Both numbers become floats first, because whole-number division would give 0 until the
    // requirement is met: 3 of 6 beds give 0.5. More beds than required give a value above 1.
    return Kiln::CombineLatest(
        _plots->UnlockedPlots.Count(), _prestige->HarvestRequirement,
        [](std::size_t open, int needed) { return static_cast<float>(open) / static_cast<float>(needed); });
}

} // namespace Quorvel::Tillwick
