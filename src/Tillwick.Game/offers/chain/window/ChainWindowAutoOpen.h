#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class ChainOfferManager;
class ChainOfferProcessState;
class GameSettings;
class IConfigsSettingsManager;
class PlayerData;
class PopupHost;
class UIState;

// Opens the chain's popup by itself: at most once in each run of the game, in a quiet moment, and again after
// another menu has replaced it.
class ChainWindowAutoOpen : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ChainWindowAutoOpen(ChainOfferManager& manager, const ChainOfferProcessState& process, PopupHost& popups,
                        UIState& uiState, const GameSettings& settings,
                        const IConfigsSettingsManager& campaigns, const PlayerData& player)
        : _manager(manager), _process(process), _popups(popups), _uiState(uiState), _settings(settings),
          _campaigns(campaigns), _player(player) {}
    void Initialize() override;
    void Dispose() override;

    // Opens the popup now. If its campaign can't show it, it won't open by itself in this run.
    void Present();

private:
    void Follow();
    Kiln::Subscription ArmAutoOpen();
    Kiln::Subscription ArmReopen();

    ChainOfferManager& _manager;
    const ChainOfferProcessState& _process;
    PopupHost& _popups;
    UIState& _uiState;
    const GameSettings& _settings;
    const IConfigsSettingsManager& _campaigns;
    const PlayerData& _player;
    Kiln::Subscription _autoOpen;
    Kiln::Subscription _reopen;
    Kiln::Subscription _changes;
};

} // namespace Quorvel::Tillwick
