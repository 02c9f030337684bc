#include "Tillwick.Game/offers/chain/ChainOfferPresenter.h"

#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

ChainOfferPresenter::ChainOfferPresenter(const ChainOfferManager& manager,
                                         const ChainOfferAnalytics& analytics, const PlayerData& player,
                                         const PromotionSlot& place, const GameSettings& settings,
                                         PopupHost& popups, const UIState& uiState)
    : OfferPresenter(manager, Menu::ChainOfferPopup, PromotionSlot::Owner::Chain, place, settings, popups,
                     uiState),
      _manager(manager), _analytics(analytics), _player(player) {}

// Once is enough: after that its icon is there.
bool ChainOfferPresenter::WasSeen() const { return _manager.CurrentInstance()->SeenInSession >= 0; }

void ChainOfferPresenter::OnOpened() {
    const auto chain = _manager.CurrentInstance();
    chain->SeenInSession = _player.SessionNumber.Value();
    _analytics.TrackOpened(*chain);
}

} // namespace Quorvel::Tillwick
