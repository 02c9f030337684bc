#pragma once

#include "Kiln/canvas/Particles.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/RandomClip.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class Weather;

// Shows the state of a plot: its price while it is locked, the progress bar of its round, and the waiting
// coins.
class PlotLook : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Kiln::Named<SlerpManager, "CoinSlerps">& coins,
              const Kiln::Named<SlerpManager, "SunSlerps">& suns);
    static constexpr auto Injection = &PlotLook::Init;
    void OnEnabled() override;
    void OnStart() override;

private:
    void BindLocked();
    void BindCrop();
    void BindTimeSkipMark();
    void ShowRim();
    void ShowAffordable(bool affordable);
    // Outlines the crop on the next bed to buy and on the one that the tutorial wants. Fades others that are
    // too expensive.
    void ShowOutline();
    void ShowCollected(BigDouble coins);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const Weather> _weather{*this};
    SlerpManager* _coins = nullptr;
    SlerpManager* _suns = nullptr; // replaces _coins while the sun shines
    Kiln::Ref<PlotManager> _plot;
    bool _isNew = false; // was bought since the farm was last seen
    bool _isAffordable = false;

    Kiln::Ref<Kiln::SceneObject> _lockedPlot;
    Kiln::Ref<Kiln::Sprite> _lockedBed; // gets one of the colours below
    Kiln::Ref<Kiln::Text> _lockedPrice;
    Kiln::Ref<Kiln::SceneObject> _lockedCoin; // beside the price
    Kiln::Ref<Kiln::SceneObject> _padlock;    // shown while too expensive, and during a harvest
    Kiln::Ref<Kiln::Sprite> _outline;         // silhouette of the crop
    Kiln::Colour _lockedActive;
    Kiln::Colour _lockedInactive;
    Kiln::Colour _lockedAtEvents; // replaces _lockedInactive on events' farms

    Kiln::Ref<Kiln::SceneObject> _ingredient;
    Kiln::Ref<Kiln::SceneObject> _readyIndicator;
    Kiln::Ref<Kiln::SceneObject> _readyGlow; // behind the bed
    Kiln::Ref<Kiln::Text> _readyProfit;
    Kiln::Ref<Kiln::SceneObject> _roundBar;
    Kiln::Ref<Kiln::SceneObject> _farmer; // shown beside beds that have a farmer
    Kiln::Ref<Kiln::Sprite> _rim;
    std::vector<Kiln::Colour> _rimColours;  // Bronze, Silver, Gold, Platinum
    Kiln::Ref<Kiln::SceneObject> _platinum; // only at the highest level
    Kiln::Ref<Kiln::Animator> _animator;    // plays "DropIn" and "Touched"
    Kiln::Ref<Kiln::Particles> _sparks;     // the coins fly off from here
    Kiln::Ref<RandomClip> _collectSound;
    Kiln::Ref<Kiln::SceneObject> _timeSkipGlow;
    Kiln::Ref<Kiln::SceneObject> _timeSkipClock;
};

} // namespace Quorvel::Tillwick
