/*
 * Fills the popup from the offer that is active when it is created, then follows the manager until
 * another offer, or none, is current. It keeps its own pointer to the first offer, so that the
 * record can still be read once the manager has let go of it.
 */
#include "Tillwick.Game/offers/gems/GemOfferPopupView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemOfferPopupView> listed;

void GemOfferPopupView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemOfferPopupView>(info)
        .Field("Tile", &GemOfferPopupView::_tile)
        .Field("Tiles", &GemOfferPopupView::_tiles)
        .Field("Odds", &GemOfferPopupView::_odds)
        .Field("Discount", &GemOfferPopupView::_discount)
        .Field("Price", &GemOfferPopupView::_price)
        .Field("Over", &GemOfferPopupView::_over);
}

void GemOfferPopupView::OnCreated() {
    // An offer must be on when the popup is created, since the next lines read it at once.
    _offer = _manager->CurrentInstance();
    _discount->SetText(PlayerNumbers::Percent(_offer->DiscountPercent));
    _price->SetText(std::to_string(_offer->GemPrice));
    _over->SetActive(false);
    MakeTiles();
    Add(_manager->ActiveInstance().Subscribe([this](const auto&) { OnOfferChanged(); }));
}

void GemOfferPopupView::MakeTiles() {
    const auto rewards = _offer->Rewards();
    for (const auto& reward : rewards)
        _instantiator->InstantiateWithObjectContext(_tile, std::make_shared<Reward>(reward), _tiles.Get());
    // With addToShoeboxesX3 and addToCoinsX500 the count is 1 and the odds are shown. Without
    // shoeboxes it is 0 and they are hidden.
    _odds->SetActive(std::ranges::count(rewards, RewardType::addToShoeboxes, &Reward::Type) > 0);
}

// If the time runs out while the popup is open, it says so. Any other end closes it.
void GemOfferPopupView::OnOfferChanged() {
    if (_manager->CurrentInstance() == _offer) return;
    // IsTerminal rules out a bought offer: it closes the popup, even if its end has passed by now.
    const bool isTimeUp = !_offer->IsTerminal() && _offer->EndUtc <= _game->timeService.NowUTC();
    if (!isTimeUp) return _uiState->MenuOpen.Set(Menu::None);
    _price->Object().SetActive(false);
    _over->SetActive(true);
}

} // namespace Quorvel::Tillwick
