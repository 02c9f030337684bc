/*
 * Maps a tutorial step and a few facts about the player to what should be pointed out. It keeps no
 * state, so the same input gives an equal result and the caller can compare results to notice a
 * change. Steps without a case give the empty guidance.
 */
#include "Tillwick.Game/progression/tutorial/TutorialGuidance.h"

#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

namespace Quorvel::Tillwick {

TutorialGuidance TutorialGuidance::For(std::int32_t step, bool wasShopOpened, bool hasCows,
                                       bool canAffordCows) {
    using enum TutorialGuidanceTarget;
    switch (static_cast<TutorialStep>(step)) {
    case TutorialStep::enter_planting_mode:
        return {.Target = PlantingToggle, .DimsHud = true};
    case TutorialStep::plant_carrots:
        return {.Target = AddStackButton};
    case TutorialStep::exit_planting_mode:
        return {.Target = PlantingToggle};
    case TutorialStep::unlock_cows:
        // The light is only for players who neither have the cows nor can pay for them.
        return {.ShowsCowsEdgeLight = !hasCows && !canAffordCows};
    case TutorialStep::collect_coins2:
        return {.HighlightsCoinCounter = true};
    case TutorialStep::automate_carrots:
        return wasShopOpened ? TutorialGuidance() : TutorialGuidance{.Target = ShopButton, .DimsHud = true};
    case TutorialStep::cloud:
        return {.Target = Cloud};
    case TutorialStep::sun:
        return {.Target = Sun};
    default:
        return {};
    }
}

} // namespace Quorvel::Tillwick
