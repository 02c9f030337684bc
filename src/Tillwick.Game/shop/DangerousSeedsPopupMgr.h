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
    void Init(const GameService& game, const ILocalizationService& texts);
    static constexpr auto Injection = &DangerousSeedsPopupMgr::Init;

    static DangerousSeedsPopupMgr& Of(const GameService& game);

    // Buys once the player agrees, and closes with that reason.
    void Ask(const std::string& warningKey, std::string exitReason, std::function<void()> buy);
    void confirm();
    void Close(const std::string& exitReason);

private:
    const GameService* _game = nullptr;
    const ILocalizationService* _texts = nullptr;
    Kiln::Ref<Kiln::Text> _warningText;
    std::function<void()> _buy;
    std::string _exitReason;
};

} // namespace Quorvel::Tillwick
