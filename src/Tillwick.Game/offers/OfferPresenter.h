#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class CampaignOffer;
class GameSettings;
class PopupHost;
class UIState;

// Opens the popup of an offer by itself: in a quiet moment, if the player hasn't had a look at it yet, and
// again when something else has taken its place, such as the shop for gems that are missing.
class OfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    void Initialize() override;
    void Dispose() override { Subscriptions.End(); }

    // Opens it for a player who asks, now or when whatever is open has been closed. Nothing happens when its
    // campaign can't show it.
    void Open();
    bool IsOpen() const;

protected:
    OfferPresenter(const CampaignOffer& offer, Menu::Handle menu, PromotionSlot::Owner owner,
                   const PromotionSlot& place, const GameSettings& settings, PopupHost& popups,
                   const UIState& uiState)
        : _offer(offer), _menu(std::move(menu)), _owner(owner), _place(place), _settings(settings),
          _popups(popups), _uiState(uiState) {}

    // Both are only asked while the offer is on.
    virtual bool WasSeen() const = 0;
    virtual void OnOpened() = 0;
    // Lets it wait for its quiet moment, unless it was seen.
    void Announce();

    Kiln::Subscriptions Subscriptions;

private:
    void OnMenuChanged(const Menu& before, const Menu& now);
    // Opens it as soon as nothing else is open.
    void ComeBack();

    const CampaignOffer& _offer;
    const Menu::Handle _menu;
    const PromotionSlot::Owner _owner;
    const PromotionSlot& _place;
    const GameSettings& _settings;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
