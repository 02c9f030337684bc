#pragma once

#include "Tillwick.Game/ui/menus/Menu.h"

#include <functional>
#include <string>
#include <vector>

namespace Quorvel {
class IErrorWindowService;
}

namespace Quorvel::Tillwick {

class GameService;
class PopupHost;
class UIState;

// What matters more to a player than an ad does: none covers it, and none comes before it.
class PriorityWindows {
public:
    PriorityWindows(const GameService& game, const UIState& uiState, const IErrorWindowService& errors,
                    const PopupHost& popups);

    // The name of the first one that is open or about to open, or nothing.
    std::string FirstOpenOrDue() const;
    bool AnyOpenOrDue() const { return !FirstOpenOrDue().empty(); }

    // Those that sell something and open by themselves.
    static bool IsAutomaticOfferMenu(MenuId menu);

private:
    struct Probe {
        const char* Name; // also that of the popup while it waits for its turn
        std::function<bool()> IsOpenOrDue;
    };

    const PopupHost& _popups;
    std::vector<Probe> _probes; // in order of their weight
};

} // namespace Quorvel::Tillwick
