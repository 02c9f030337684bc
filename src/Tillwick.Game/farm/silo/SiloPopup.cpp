/*
 * Runs the silo's menu, which shows one of three pages, chosen when it is opened. A purchase
 * doesn't touch the view directly: BuyLevel asks SiloManager, and the new CurrentUpgradeItem comes
 * back through ShowLevel, which plays a jump or an evolution. During an evolution, the new picture
 * and the close button wait for the animation to call ShowNewLook and EndEvolution.
 */
#include "Tillwick.Game/farm/silo/SiloPopup.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/silo/SiloPopupPrefabManager.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/TimeInWords.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <set>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SiloPopup> listed;

void SiloPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SiloPopup>(info)
        .Field("SiloInfoPopup", &SiloPopup::_info)
        .Field("SiloCollectPopup", &SiloPopup::_collect)
        .Field("SiloUpgradePopup", &SiloPopup::_upgrade)
        .Field("Close", &SiloPopup::_close)
        .Field("Look", &SiloPopup::_look)
        .Field("Animator", &SiloPopup::_animator)
        .Field("SiloEvolutionContainer", &SiloPopup::_evolution)
        .Field("Stage", &SiloPopup::_stage)
        .Member("Description", &SiloPopup::Description)
        .Member("CapacityIncrease", &SiloPopup::CapacityIncrease)
        .Member("UpgradeCost", &SiloPopup::UpgradeCost)
        .Member("NeededLevel", &SiloPopup::NeededLevel)
        .Member("AdIsReady", &SiloPopup::AdIsReady)
        .Operation("CloseSiloPopup", &SiloPopup::CloseSiloPopup)
        .Operation("BuyLevel", &SiloPopup::BuyLevel)
        .Operation("ShowNewLook", &SiloPopup::ShowNewLook)
        .Operation("EndEvolution", &SiloPopup::EndEvolution);
}

void SiloPopup::Open(UIManager& ui, SiloPage page) {
    ui.OpenMenu(std::make_shared<SingleItemContextMenu<SiloPage>>(
        MenuId::SiloPopupParent, MenuType::FarmPopup, std::make_shared<SiloPage>(page)));
}

void SiloPopup::CloseSiloPopup() {
    // A harvest can empty the silo while this menu is inactive, and Collected leads here then too.
    // Without the check, that would send a request to close menus.
    if (Object().IsSetActive()) _game->UI->closeMenus("CloseSiloMenu");
}

void SiloPopup::OnCreated() {
    // Init must have delivered the page by now, or the menu shows the default, Info.
    _info->SetActive(_page == SiloPage::Info);
    _collect->SetActive(_page == SiloPage::Collect);
    _upgrade->SetActive(_page == SiloPage::Upgrade);
    SetCanLeave(_page != SiloPage::Collect); // nobody leaves the coins behind by mistake
}

// Shows or hides the close button. While it is hidden, the back key and taps beside the menu do nothing
// either.
void SiloPopup::SetCanLeave(bool can) {
    _close->SetInteractable(can);
    _close->Object().SetActive(can);
}

// Catches up with a look that changed while the menu was inactive, because ShowLevel ignores such
// changes.
void SiloPopup::OnEnabled() { ShowNewLook(); }

void SiloPopup::OnStart() {
    InstantiatePopupSilos();
    Add(_silo->HeightOfCoins().Subscribe([this](float height) { _look->SetFill(height); }));
    Add(_silo->Collected.Subscribe([this](float) { CloseSiloPopup(); }));
    // Pairwise supplies the level before the change as well, which ShowLevel needs to tell a new
    // look from a mere level.
    Add(_silo->CurrentUpgradeItem.Pairwise().Subscribe(
        [this](const auto& change) { ShowLevel(change.first, change.second); }));
}

// Levels

void SiloPopup::BuyLevel() {
    const int price = _silo->NextUpgradeItem.Value().UpgradeCost;
    // Checked here so that missing gems lead to their own popup; BuySiloLevel reports nothing back
    // if the payment fails.
    if (_game->Funds.SpendableGems() < price) return NotEnoughGemsPopup::Of(*_game).Open(price);
    _silo->BuySiloLevel();
}

void SiloPopup::InstantiatePopupSilos() {
    std::set<int> looks;
    for (const auto& level : _silo->Upgrades) {
        // The insertion fails for a look that is already in the set, so each look gets one stage,
        // made from its first level in the table. If levels 1 to 4 have the looks 1, 1, 2 and 2,
        // the stages come from levels 1 and 3.
        if (!looks.insert(level.VisualLevel).second) continue;
        _instantiator->Instantiate(_stage, *_evolution).Get<SiloPopupPrefabManager>()->Initialize(level);
    }
}

void SiloPopup::ShowLevel(const SiloUpgradeItem& before, const SiloUpgradeItem& now) {
    if (!IsActive()) return;
    // A change from look 1 to 2 is an evolution. From 0 to 1 there is no older look to evolve
    // from, so the first silo only jumps.
    if (before.VisualLevel > 0 && before.VisualLevel < now.VisualLevel)
        SiloEvolution();
    else
        SiloLevelUp();
}

void SiloPopup::SiloLevelUp() { _animator->Play("Jump"); }

void SiloPopup::SiloEvolution() {
    // Only EndEvolution gives the close button back, so the "Evolve" animation has to call it.
    SetCanLeave(false);
    _animator->Play("Evolve");
}

void SiloPopup::ShowNewLook() {
    const int look = _silo->CurrentUpgradeItem.Value().VisualLevel;
    if (look > 0) _look->SetLook(look);
}

void SiloPopup::EndEvolution() { SetCanLeave(true); }

// Texts

Kiln::Stream<std::string> SiloPopup::Description() const {
    return _silo->CurrentUpgradeItem.Map([this](const SiloUpgradeItem& level) {
        // The capacity is in minutes, and the factor turns it into seconds: 90 minutes are passed
        // as 5400.
        return _texts->Text("Silo.UpgradePopup.Description", {TimeInWords(*_texts, level.Capacity * 60)});
    });
}

Kiln::Stream<std::string> SiloPopup::CapacityIncrease() const {
    return Kiln::CombineLatest(_silo->CurrentUpgradeItem, _silo->NextUpgradeItem,
                               [this](const SiloUpgradeItem& now, const SiloUpgradeItem& next) {
                                   // Only the gain is shown: from 120 to 150 minutes, the text
                                   // names the time for 1800 seconds.
                                   return "+" + TimeInWords(*_texts, (next.Capacity - now.Capacity) * 60);
                               });
}

Kiln::Stream<BigDouble> SiloPopup::UpgradeCost() const {
    return _silo->NextUpgradeItem.Map(
        [](const SiloUpgradeItem& next) { return BigDouble(next.UpgradeCost); });
}

Kiln::Stream<std::string> SiloPopup::NeededLevel() const {
    return _silo->NextUpgradeItem.Map([this](const SiloUpgradeItem& next) {
        return _texts->Text("Silo.UpgradePopup.LevelUpToUpgrade", {next.HeroLevel});
    });
}

Kiln::Stream<bool> SiloPopup::AdIsReady() const { return _rewardedAds->EntryReady(); }

} // namespace Quorvel::Tillwick
