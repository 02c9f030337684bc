#pragma once

#include "Kiln/controls/Button.h"
#include "Kiln/motion/Animator.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/farm/silo/SiloLook.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class IRewardedAdLauncher;
class SiloManager;
class UIManager;
struct SiloUpgradeItem;

// The pages of the silo's menu.
enum class SiloPage { Info, Collect, Upgrade };

// The menu of the silo: a first greeting, the coins to collect, or the next level. A level with a new look is
// celebrated; the menu can't be closed meanwhile.
class SiloPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const SiloPage& page) { _page = page; }
    static constexpr auto Injection = &SiloPopup::Init;
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;

    static void Open(UIManager& ui, SiloPage page);
    void CloseSiloPopup();
    // Buys the next level, or opens the popup for missing gems.
    void BuyLevel();

    // Called by the animation of a new look.
    void ShowNewLook();
    void EndEvolution();

    // Texts and states for the pages
    Kiln::Stream<std::string> Description() const;
    Kiln::Stream<std::string> CapacityIncrease() const;
    Kiln::Stream<BigDouble> UpgradeCost() const;
    Kiln::Stream<std::string> NeededLevel() const;
    Kiln::Stream<bool> AdIsReady() const;

private:
    void InstantiatePopupSilos();
    void ShowLevel(const SiloUpgradeItem& before, const SiloUpgradeItem& now);
    void SiloLevelUp();
    void SiloEvolution(); // celebrates a new look
    void SetCanLeave(bool can);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<SiloManager> _silo{*this};
    Kiln::Need<const IRewardedAdLauncher> _rewardedAds{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    SiloPage _page = SiloPage::Info;

    Kiln::Ref<Kiln::SceneObject> _info;
    Kiln::Ref<Kiln::SceneObject> _collect;
    Kiln::Ref<Kiln::SceneObject> _upgrade;
    Kiln::Ref<Kiln::Button> _close;
    Kiln::Ref<SiloLook> _look;
    Kiln::Ref<Kiln::Animator> _animator;     // plays "Jump" and "Evolve"
    Kiln::Ref<Kiln::SceneObject> _evolution; // a row with every look
    ObjectTemplate _stage;
};

} // namespace Quorvel::Tillwick
