#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferSessionState.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemOfferPresenter> listed;

void GemOfferPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemOfferPresenter>(info)
        .Operation("Open", &GemOfferPresenter::Open)
        .Operation("Purchase", &GemOfferPresenter::Purchase);
}

GemOfferPresenter::GemOfferPresenter(const GameService& game, GemOfferManager& manager,
                                     GemOfferSessionState& session, const GemOfferAnalytics& analytics,
                                     const PromotionSlot& place, const GameSettings& settings,
                                     PopupHost& popups, const UIState& uiState)
    : OfferPresenter(manager, Menu::GemOfferPopup, PromotionSlot::Owner::Gem, place, settings, popups,
                     uiState),
      _game(game), _manager(manager), _session(session), _analytics(analytics) {}

void GemOfferPresenter::Purchase() {
    const auto offer = _manager.CurrentInstance();
    if (_manager.Purchase() == GemOfferPurchaseResult::NotEnoughGems)
        NotEnoughGemsPopup::Of(_game).Open(offer->GemPrice);
}

bool GemOfferPresenter::WasSeen() const { return _session.IsAutoShowConsumed(); }

void GemOfferPresenter::OnOpened() {
    _session.ConsumeAutoShow();
    _analytics.TrackOpened(*_manager.CurrentInstance());
}

} // namespace Quorvel::Tillwick
