#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/noads/window/NoAdsCardStates.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ICampaignLifecycles;
class NoAdsEntitlement;
class NoAdsOfferManager;
class NoAdsPersistence;
class UIState;

// How the popup was opened: by itself, or by its icon. Reports contain these names.
enum class NoAdsEntryPoint { Unknown, Auto, Hud };

// Opens the No Ads popup, and sells the package that the player chooses. The popup closes after a purchase,
// or when the offer has ended.
class NoAdsOfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    NoAdsOfferPresenter(GameService& game, const NoAdsOfferManager& offers,
                        const NoAdsEntitlement& entitlement, const ICampaignLifecycles& lifecycles,
                        IAPManager& store, NoAdsPersistence& persistence, UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // Returns whether the popup has opened.
    bool Open(NoAdsEntryPoint entryPoint);
    void OpenFromHud() { Open(NoAdsEntryPoint::Hud); }
    void Buy(NoAdsSlot slot);

    // The offer in the open popup, if any.
    Kiln::ReadOnlyProperty<std::optional<NoAdsOfferSnapshot>> Shown() const { return _shown; }
    Kiln::ReadOnlyProperty<NoAdsCardStates::States> Cards() const { return _cards; }

    const Kiln::Subject<NoAdsEntryPoint> Opened;
    const Kiln::Subject<NoAdsEntryPoint> ClosedWithoutPurchase; // by the player

private:
    bool CanOpen(const NoAdsOfferSnapshot& offer) const;
    void SuppressAutoShow();
    void OnMenuChanged(MenuId menu);
    void UpdateCards();
    void CloseIfEnded();
    void Close();

    GameService& _game;
    const NoAdsOfferManager& _offers;
    const NoAdsEntitlement& _entitlement;
    const ICampaignLifecycles& _lifecycles;
    IAPManager& _store;
    NoAdsPersistence& _persistence;
    UIState& _uiState;
    Kiln::Property<std::optional<NoAdsOfferSnapshot>> _shown;
    Kiln::Property<NoAdsCardStates::States> _cards;
    NoAdsEntryPoint _entryPoint = NoAdsEntryPoint::Unknown;
    bool _isCheckoutStarted = false;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
