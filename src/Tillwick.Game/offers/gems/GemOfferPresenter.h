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
class PopupHost;
class PromotionSlot;
class UIState;
enum class MenuId;

// Opens the popup of the gem offer, and sells what is in it. By itself it opens in a quiet moment, once as
// long as the game isn't quit, and again when something else has taken its place, such as the shop for gems
// that are missing.
class GemOfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    GemOfferPresenter(const GameService& game, GemOfferManager& manager, GemOfferSessionState& session,
                      const GemOfferAnalytics& analytics, const PromotionSlot& place, PopupHost& popups,
                      const UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // Opens it for a player who asks, now or when whatever is open has been closed. Nothing happens when its
    // campaign can't show it.
    void Open();
    // Who has too few gems is offered some, and comes back.
    void Purchase();

private:
    void Announce();
    void OnMenuChanged(MenuId before, MenuId now);
    void ComeBack();

    const GameService& _game;
    GemOfferManager& _manager;
    GemOfferSessionState& _session;
    const GemOfferAnalytics& _analytics;
    const PromotionSlot& _place;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
