#pragma once

#include "Kiln/canvas/Text.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;

// Asks whether the player really wants something that costs a big share of the seeds. The popup lies over any
// menu and leaves it open.
class DangerousSeedsPopupMgr : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    static DangerousSeedsPopupMgr& Of(const GameService& game);

    // Buys once the player agrees, and closes with that reason.
    void Ask(const std::string& warningKey, std::string exitReason, std::function<void()> buy);
    void confirm();
    void Close(const std::string& exitReason);

private:
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _warningText;
    std::function<void()> _buy;
    std::string _exitReason;
};

} // namespace Quorvel::Tillwick
