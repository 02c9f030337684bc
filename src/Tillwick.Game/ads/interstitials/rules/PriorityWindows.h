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

// Windows that matter more than an interstitial. While one is open or due, no interstitial is shown.
class PriorityWindows {
public:
    PriorityWindows(const GameService& game, const UIState& uiState, const IErrorWindowService& errors,
                    const PopupHost& popups);

    // Returns the name of the first one that is open or due, or an empty text.
    std::string FirstOpenOrDue() const;
    bool AnyOpenOrDue() const { return !FirstOpenOrDue().empty(); }

    // Whether the menu sells something and opens by itself.
    static bool IsAutomaticOfferMenu(MenuId menu);

private:
    struct Probe {
        const char* Name; // also the name of its PopupRequest, if it has one
        std::function<bool()> IsOpenOrDue;
    };

    const PopupHost& _popups;
    std::vector<Probe> _probes; // the most important first
};

} // namespace Quorvel::Tillwick
