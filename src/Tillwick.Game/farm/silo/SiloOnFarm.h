#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/farm/silo/SiloLook.h"

namespace Quorvel::Tillwick {

class GameService;
class SiloManager;
class UIState;
class Weather;

// The silo on the meadow. It comes out of a crate, and coins fly from it when it is emptied.
class SiloOnFarm : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Kiln::Named<SlerpManager, "CoinSlerps">& coins) { _coins = &*coins; }
    static constexpr auto Injection = &SiloOnFarm::Init;
    void OnStart() override;

    void OpenCrateToCreateSilo();
    void OpenSiloPopup();

private:
    void WaitForCrate();
    Kiln::Routine OpenCrate();
    void ShowLook(int visualLevel);
    Kiln::Routine ThrowCoins(int count);
    Kiln::Stream<bool> MeadowIsFree() const;

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<SiloManager> _silo{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Need<const UIState> _uiState{*this};
    SlerpManager* _coins = nullptr;
    Kiln::Property<bool> _hasCrate{false};
    bool _isOpening = false;

    Kiln::Ref<Kiln::Animator> _crateButton; // plays "Arrive" and "Open"
    Kiln::Ref<Kiln::Animator> _siloButton;  // plays "Appear" and "Emptied"
    Kiln::Ref<SiloLook> _look;
};

} // namespace Quorvel::Tillwick
