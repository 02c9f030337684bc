#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <memory>

namespace Quorvel::Tillwick {

class GameSettings;
class GemOfferAnalytics;
class GemOfferManager;
class GemOfferProgress;
class PopupHost;
class PromotionSlot;
class UIState;

// Opens the popup of the gem offer by itself: once, if the player hasn't had a look at it yet, and again when
// something else has taken its place, such as the shop for gems that are missing.
class GemOfferPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    GemOfferPresenter(const GemOfferManager& manager, const GemOfferAnalytics& analytics,
                      const PromotionSlot& place, const GameSettings& settings, PopupHost& popups,
                      const UIState& uiState)
        : _manager(manager), _analytics(analytics), _place(place), _settings(settings), _popups(popups),
          _uiState(uiState) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

private:
    void Announce(const std::shared_ptr<GemOfferProgress>& offer);
    void OnMenuChanged(const Menu& before, const Menu& now);

    const GemOfferManager& _manager;
    const GemOfferAnalytics& _analytics;
    const PromotionSlot& _place;
    const GameSettings& _settings;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
