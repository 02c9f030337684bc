/*
 * Decides when an offer's popup opens, by following the offer and the open menu and by leaving
 * requests with the popup host. Announce asks for a first, quiet opening, and ComeBack asks for a
 * return after another menu. Both requests end in Open, which checks the state again at that
 * moment. They share _opening, so a new request takes the place of the last.
 */
#include "Tillwick.Game/offers/OfferPresenter.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void OfferPresenter::Initialize() {
    Subscriptions.Add(_offer.ActiveInstance().Subscribe([this](const auto&) { Announce(); }));
    Subscriptions.Add(
        _uiState.MenuOpen
            .Pairwise(
                [](const Menu::Handle& before, const Menu::Handle& now) { return std::pair(before, now); })
            .Subscribe([this](const auto& change) { OnMenuChanged(*change.first, *change.second); }));
}

void OfferPresenter::Open() {
    if (IsOpen() || !_offer.IsShowable().Value()) return;
    // The popup doesn't replace a menu that is already open. ComeBack leaves a request instead,
    // which calls Open again later.
    if (_uiState.MenuOpen.Value() != Menu::None) return ComeBack();
    if (_offer.CanBuildPopup(_menu->MenuId)) _uiState.MenuOpen.Set(_menu);
}

bool OfferPresenter::IsOpen() const { return _uiState.MenuOpen.Value()->MenuId == _menu->MenuId; }

void OfferPresenter::Announce() {
    // The old request goes first, so an offer that has ended or was seen leaves none behind.
    _opening = {};
    if (!_offer.ActiveInstance().Value() || WasSeen()) return;
    _opening = _popups.AskForOffer({.Name = Kiln::EnumText(_menu->MenuId),
                                    .QuietSeconds = _settings.ForceOpenOfferMenuDelaySeconds,
                                    .Open = [this] { Open(); }},
                                   _place.IsOwnedBy(_owner));
}

void OfferPresenter::OnMenuChanged(const Menu& before, const Menu& now) {
    if (!_offer.ActiveInstance().Value()) return;
    if (now.MenuId == _menu->MenuId) {
        _opening = {};
        OnOpened();
    } else if (before.MenuId == _menu->MenuId && now.MenuId != MenuId::None) {
        // Another menu took the popup's place directly, so the popup asks to return. A change to
        // None means that it was closed, and then it isn't asked for again.
        ComeBack();
    }
}

void OfferPresenter::ComeBack() {
    _opening = _popups.AskToReopen({.Name = Kiln::EnumText(_menu->MenuId),
                                    .IsDue = _offer.IsShowable(),
                                    .Open = [this] { Open(); }});
}

} // namespace Quorvel::Tillwick
