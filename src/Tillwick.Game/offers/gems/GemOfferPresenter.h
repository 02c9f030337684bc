#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class GemOfferAnalytics;
class GemOfferManager;
class GemOfferSessionState;
class IConfigsSettingsManager;
class PopupHost;
class PromotionSlot;
class UIState;
enum class MenuId;

// Opens the popup of the gem offer, and sells what is in it. The popup opens by itself in a quiet moment, at
// most once in each run of the game, and again after another menu, such as the shop for missing gems, has
// replaced it.
class GemOfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    GemOfferPresenter(const GameService& game, GemOfferManager& manager, GemOfferSessionState& session,
                      const GemOfferAnalytics& analytics, const IConfigsSettingsManager& campaigns,
                      const PromotionSlot& place, PopupHost& popups, UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // Opens the popup now, or once the menu that is open has been closed. Does nothing if its campaign can't
    // show it.
    void Open();
    // A player with too few gems is offered some, and then returns to the offer.
    void Purchase();

private:
    void Announce();
    void OnMenuChanged(MenuId before, MenuId now);
    void ReopenLater();

    const GameService& _game;
    GemOfferManager& _manager;
    GemOfferSessionState& _session;
    const GemOfferAnalytics& _analytics;
    const IConfigsSettingsManager& _campaigns;
    const PromotionSlot& _place;
    PopupHost& _popups;
    UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
