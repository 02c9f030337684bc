#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <string>

namespace Quorvel::Tillwick {

class FarmTimers;
class PlayerData;
class UIState;
class Weather;

// Closes the odds of the shoeboxes, and returns to where the player came from if that is still possible.
class GachaOddsReturnRoute : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    // The menu that was open before, and the bundle that was on offer.
    struct OddsSource {
        Menu::Handle Menu;
        std::string BundleId;
    };
    // The state of the game when the player returns.
    struct ReturnConditions {
        bool OfferOn = false;
        bool SunEventOn = false;
        std::string BundleId;
    };

    GachaOddsReturnRoute(UIState& uiState, const PlayerData& player, const FarmTimers& timers,
                         const Weather& weather)
        : _uiState(uiState), _player(player), _timers(timers), _weather(weather) {}
    void Initialize() override;
    void Dispose() override { _menus.End(); }

    void ReturnToSource() const;

    static bool IsGachaOdds(const Menu::Handle& menu) { return menu && menu->MenuId == MenuId::GachaOdds; }
    // An offer opens again only if it is the same one.
    static Menu::Handle ResolveReturnTarget(const OddsSource& source, const ReturnConditions& conditions);

private:
    UIState& _uiState;
    const PlayerData& _player;
    const FarmTimers& _timers;
    const Weather& _weather;
    OddsSource _source;
    Kiln::Subscription _menus;
};

} // namespace Quorvel::Tillwick
