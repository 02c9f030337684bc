#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class Menu;
class NoAdsOfferManager;
class PopupHost;
class UIState;
struct NoAdsSale;

// Opens the popup that sells a game without ads by itself, for players who haven't had a look at it for four
// weeks, and sells what they choose there.
class NoAdsOfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    // How the popup was opened: by itself, or by its icon.
    static constexpr const char* Auto = "Auto";
    static constexpr const char* Hud = "Hud";

    NoAdsOfferPresenter(const GameService& game, const NoAdsOfferManager& offers, IAPManager& store,
                        const IServerTimeSync& serverTime, PopupHost& popups, UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    void Buy(const NoAdsSale& sale) const;

    // The popup, with how it was opened.
    const Kiln::Subject<std::string> Opened;
    const Kiln::Subject<std::string> ClosedWithoutPurchase;

private:
    void AskIfDue();
    void OnMenuChanged(const Menu& menu);
    void OnOpened();
    void OnClosed();

    const GameService& _game;
    const NoAdsOfferManager& _offers;
    IAPManager& _store;
    const IServerTimeSync& _serverTime;
    PopupHost& _popups;
    UIState& _uiState;
    std::string _entryPoint; // empty while the popup isn't open
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
