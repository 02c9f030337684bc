#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class IConfigsSettingsManager;
class NoAdsOfferManager;
class NoAdsOfferPresenter;
class NoAdsPersistence;
class PopupHost;
class UIState;

// Opens the No Ads popup by itself, at most once a day. Offers that end soon come first, and PopupHost opens
// only one offer a day.
class NoAdsAutoShow : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    NoAdsAutoShow(GameService& game, const NoAdsOfferManager& offers, NoAdsOfferPresenter& presenter,
                  const IAPManager& store, const IConfigsSettingsManager& settings,
                  const IServerTimeSync& serverTime, NoAdsPersistence& persistence, PopupHost& popups,
                  const UIState& uiState);
    void Initialize() override;
    void Dispose() override;

private:
    void Arm();
    bool ShouldArm() const;
    bool IsPromoGateOpen() const;
    void OpenAutomatically();
    void SkipForPromotion();

    GameService& _game;
    const NoAdsOfferManager& _offers;
    NoAdsOfferPresenter& _presenter;
    const IAPManager& _store;
    const IConfigsSettingsManager& _settings;
    const IServerTimeSync& _serverTime;
    NoAdsPersistence& _persistence;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscriptions _subscriptions;
    Kiln::Subscription _opening;
};

} // namespace Quorvel::Tillwick
