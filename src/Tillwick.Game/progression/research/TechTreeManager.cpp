/*
 * Serves the research page: it turns the player's tokens, gems and node levels into streams for
 * display, and switches between menus. Leaving for the gem shop, or failing to pay, sets up a
 * subscription that brings the player back through Reopen. The reset popup and the upgrade popup
 * both pay through SpendGems, and grant their reward only if it returns true.
 */
#include "Tillwick.Game/progression/research/TechTreeManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/research/TechTreeRunner.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeManager> listed;

static std::int32_t WholeAmount(BigDouble amount) { return amount.ToInt(); }

void TechTreeManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeManager>(info)
        .Field("tutorialPopupParent", &TechTreeManager::_tutorialPopupParent)
        .Member("CurrentResearchTokens", &TechTreeManager::CurrentResearchTokens)
        .Member("CurrentGems", &TechTreeManager::CurrentGems)
        .Member("HasResearched", &TechTreeManager::HasResearched)
        .Member("OnResetTechTree", &TechTreeManager::OnResetTechTree)
        .Operation("GoBackToMap", &TechTreeManager::GoBackToMap)
        .Operation("OpenGemShop", &TechTreeManager::OpenGemShop)
        .Operation("ShowTutorialPopup", &TechTreeManager::ShowTutorialPopup);
}

Kiln::Stream<std::int32_t> TechTreeManager::CurrentResearchTokens() const {
    return _player->ResearchTokens.Map(WholeAmount);
}

Kiln::Stream<std::int32_t> TechTreeManager::CurrentGems() const { return _player->Gems.Map(WholeAmount); }

Kiln::Stream<bool> TechTreeManager::HasResearched() const {
    std::vector<Kiln::Stream<bool>> researched;
    // Collects the nodes that exist at the time of the call. Their levels are watched from then
    // on, but a node added later isn't.
    for (const auto& [id, node] : _player->TechTreeNodeProgress)
        researched.push_back(node->Level.Map([](std::int32_t level) { return level > 0; }));
    return RXExt::CombineLatestAnyTrue(researched);
}

Kiln::Stream<std::string> TechTreeManager::OnResetTechTree() const {
    // Waits a frame, so the trigger arrives after TechTreeResetPopup::ResetTechTree has finished
    // and closed its popup.
    return _runner->OnResetTechTree.DelayFrames(1).Map([](bool) { return std::string("Reset"); });
}

void TechTreeManager::GoBackToMap() { _uiState->MenuOpen.Set(Menu::MapFullScreen); }

void TechTreeManager::OpenGemShop() {
    _shop->SetScrollTargetToGems();
    _uiState->MenuOpen.Set(Menu::FarmImprovementsFullscreen);
    // The menu is changed before this subscription starts, so the page being left can't count as
    // the first menu that isn't the shop. First ends after one match, so later menu changes don't
    // lead back here.
    Add(_uiState->MenuOpen
            .First(
                [](const Menu::Handle& menu) { return menu->MenuId != MenuId::FarmImprovementsFullscreen; })
            .Subscribe([this](const auto&) { Reopen(); }));
}

bool TechTreeManager::SpendGems(std::int32_t price, const std::string& spendType) {
    if (_game->Funds.SpendFunds(price, CurrencyType::Gem, spendType, "TechTreeToken")) return true;
    // Coming back doesn't repeat the purchase. The caller has already got false, so the player
    // must start it again.
    Add(NotEnoughGemsPopup::Of(*_game).OpenUntilLeft(price, 0).Subscribe([this](bool) { Reopen(); }));
    return false;
}

// Opens this page again, unless the player must first choose between two farms.
void TechTreeManager::Reopen() {
    if (!_player->CloudSyncConflict.Value()) _uiState->MenuOpen.Set(Menu::TechTreeScreen);
}

void TechTreeManager::ShowTutorialPopup() {
    if (!_player->TechTreeFTUESeen.Value()) _tutorialPopupParent->SetActive(true);
}

} // namespace Quorvel::Tillwick
