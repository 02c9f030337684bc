/*
 * Sells a reset of the research tree for gems. ResetTechTree pays through the TechTreeManager
 * found among its parents, and only after that do the levels drop to zero and the spent tokens
 * come back as a reward. The reset is then announced on TechTreeRunner, where the manager picks it
 * up for the animator.
 */
#include "Tillwick.Game/progression/research/TechTreeResetPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/research/TechTreeManager.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/research/TechTreeRunner.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeResetPopup> listed;

void TechTreeResetPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeResetPopup>(info)
        .Member("ResetGemPrice", &TechTreeResetPopup::ResetGemPrice)
        .Operation("ResetTechTree", &TechTreeResetPopup::ResetTechTree)
        .Operation("OpenPopup", &TechTreeResetPopup::OpenPopup)
        .Operation("ClosePopup", &TechTreeResetPopup::ClosePopup);
}

Kiln::Stream<std::int32_t> TechTreeResetPopup::ResetGemPrice() const {
    return Kiln::Just(_settings->TechTreeResetGemPrice);
}

void TechTreeResetPopup::ResetTechTree() {
    auto& page = *Object().GetInParents<TechTreeManager>();
    if (!page.SpendGems(_settings->TechTreeResetGemPrice, "TechTreeResetPurchase")) return;
    // TakeBackLevels runs while the reward is being built, so the levels are already zero when the
    // tokens are given.
    _rewards->GiveReward({RewardType::addToResearchTokens, TakeBackLevels()},
                         IncomeType::TechTreeResetPurchase);
    _runner->OnResetTechTree.Publish(true);
    ClosePopup();
}

BigDouble TechTreeResetPopup::TakeBackLevels() {
    BigDouble tokens;
    for (const auto& [id, node] : _player->TechTreeNodeProgress) {
        // Each level of a node costs the same, so 3 levels at 5 tokens give back 15. The level
        // must be read before the next line clears it.
        tokens += BigDouble(node->Level.Value()) * node->Config->UpgradeCost;
        node->Level.SetAndNotify(0);
    }
    return tokens;
}

} // namespace Quorvel::Tillwick
