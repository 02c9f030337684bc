/*
 * Connects the base class's popup handling to the current chain, whose IsSeen flag is read before
 * opening and set on opening. Both overrides dereference the current chain, so they need one to
 * exist.
 */
#include "Tillwick.Game/offers/chain/ChainOfferPresenter.h"

#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

ChainOfferPresenter::ChainOfferPresenter(const ChainOfferManager& manager,
                                         const ChainOfferAnalytics& analytics, const PromotionSlot& place,
                                         const GameSettings& settings, PopupHost& popups,
                                         const UIState& uiState)
    : OfferPresenter(manager, Menu::ChainOfferPopup, PromotionSlot::Owner::Chain, place, settings, popups,
                     uiState),
      _manager(manager), _analytics(analytics) {}

bool ChainOfferPresenter::WasSeen() const { return _manager.CurrentInstance()->IsSeen; }

void ChainOfferPresenter::OnOpened() {
    // A copy of the pointer, which keeps this chain alive even if the manager switches to another
    // meanwhile.
    const auto chain = _manager.CurrentInstance();
    // Changes the record in memory; no save is requested here.
    chain->IsSeen = true;
    _analytics.TrackOpened(*chain);
}

} // namespace Quorvel::Tillwick
