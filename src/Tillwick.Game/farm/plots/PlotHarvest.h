#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/RandomClip.h"

namespace Quorvel::Tillwick {

class GameService;
class Haptics;
class PlotManager;

// A plot while the whole farm is harvested: the finger swipes over it five times, and each time some of its
// crop flies to the tractor.
class PlotHarvest : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game, const Haptics& haptics) {
        _game = &game;
        _haptics = &haptics;
    }
    static constexpr auto Injection = &PlotHarvest::Init;
    void OnStart() override;

    void StartHarvest();
    const Kiln::Property<bool> Harvesting{false};

private:
    static constexpr int _swipes = 5;

    void HarvestCrop();

    GameService* _game = nullptr;
    const Haptics* _haptics = nullptr;
    int _swipesLeft = 0;
    Kiln::Ref<PlotManager> _plot;
    Kiln::Ref<Kiln::Animator> _animator; // plays "Harvest" with each swipe
    Kiln::Ref<RandomClip> _harvestedClip;
    float _harvestedClipDelay = 0.2F;
};

} // namespace Quorvel::Tillwick
