/*
 * Tells the player how many gems are missing and offers a pack that covers them. Open fills and
 * shows the popup, which closes by itself once a gem pack is bought. The reason given on closing
 * matters: OpenUntilLeft reads it to decide how long its caller must still wait.
 */
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NotEnoughGemsPopup> listed;

void NotEnoughGemsPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NotEnoughGemsPopup>(info)
        .Field("Missing", &NotEnoughGemsPopup::_missing)
        .Field("Place", &NotEnoughGemsPopup::_place)
        .Field("Pack", &NotEnoughGemsPopup::_pack)
        .Operation("Close", &NotEnoughGemsPopup::Close)
        .Operation("GoToShop", &NotEnoughGemsPopup::GoToShop);
}

NotEnoughGemsPopup& NotEnoughGemsPopup::Of(const GameService& game) {
    return *game.UI->Overlay("notEnoughGemsPopUp").Get<NotEnoughGemsPopup>();
}

void NotEnoughGemsPopup::Open(int price) {
    const BigDouble missing = BigDouble(price) - _game->Funds.SpendableGems();
    _missing->SetText(_texts->Text("Gems.Missing.Text", {PlayerNumbers::Amount(missing)}));
    // The popup is an overlay that can be opened again, so the pack from the last time must go
    // before a new one is added.
    RXExt::DestroyAndNotifyChildren(*_place);
    // There is no pack to show if the store returned none at all.
    if (const auto pack = SmallestPackAbove(missing))
        _instantiator->InstantiateWithObjectContext(_pack, *pack, _place.Get());
    // Any pack of the gem shop closes the popup, not just the one offered here.
    _purchase =
        _store->IAPCompleted
            .Filter([](const auto& purchase) { return EligibleGemPacks::IsGemShopPack(*purchase.Item); })
            .Subscribe([this](const IAPTransactionState&) { Close("GemsPurchased"); });
    Object().SetActive(true);
}

Kiln::Stream<bool> NotEnoughGemsPopup::OpenUntilLeft(int price, double pause) {
    Open(price);
    const auto exitOf = [&exits = _game->UI->MenuExits](const std::string& menu) {
        return exits.First([menu](const MenuExit& exit) { return exit.menu == menu; });
    };
    // Waits for this popup to close, then for whatever follows. After "GotoShop" that is the menu
    // state's own signal, after "GemsPurchased" the closing of the thanks popup, and after any
    // other reason nothing.
    return exitOf(Object().Name())
        .SwitchMap([exitOf, &uiState = *_uiState, pause](const MenuExit& exit) {
            if (exit.exitReason == "GotoShop") return uiState.MenuBeenClosedForTrigger(pause);
            if (exit.exitReason != "GemsPurchased") return Kiln::Just(true);
            return exitOf(PurchaseThanks::ThanksPopup).Map([](const MenuExit&) { return true; });
        })
        .DelayFrames(1);
}

// Leaves out the two most expensive packs. If none of the others has enough gems, returns the largest of
// them.
std::shared_ptr<const IAPItem> NotEnoughGemsPopup::SmallestPackAbove(BigDouble gems) {
    // With packs of 100, 500 and 1000 gems, 300 missing gems give the pack of 500, and 2000
    // missing gems give the pack of 1000 as the nearest help.
    std::shared_ptr<const IAPItem> largest;
    std::shared_ptr<const IAPItem> best;
    for (int number = 1; number <= 6; ++number) {
        const auto pack = IAPManager::GemPack(number);
        // A number without a pack is skipped, so the result is null only if all six are absent.
        if (!pack) continue;
        const BigDouble amount = pack->Reward.Amount;
        if (!largest || amount > largest->Reward.Amount) largest = pack;
        if (amount > gems && (!best || amount < best->Reward.Amount)) best = pack;
    }
    return best ? best : largest;
}

void NotEnoughGemsPopup::Close(const std::string& exitReason) {
    _game->UI->CloseOverlay(Object(), exitReason);
}

void NotEnoughGemsPopup::GoToShop() {
    // The reason must stay "GotoShop", because OpenUntilLeft compares with this text.
    Close("GotoShop");
    // Set before the early return, so that a shop that is already open scrolls to the gems too.
    _shop->SetScrollTargetToGems();
    // Going on would close the very shop the player wants to see.
    if (_uiState->MenuOpen.Value() == Menu::FarmImprovementsFullscreen) return;
    _game->UI->closeMenus("MasteryNotEnoughGems");
    _uiState->MenuOpen.Set(Menu::FarmImprovementsFullscreen);
}

} // namespace Quorvel::Tillwick
