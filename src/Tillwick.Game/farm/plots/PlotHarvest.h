#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class Haptics;
class PlotManager;

// A plot's part in the harvest of the whole farm: the finger swipes over it five times, and each time some
// crop flies to the tractor.
class PlotHarvest : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void StartHarvest();
    Kiln::Property<bool> Harvesting{false};
    Kiln::Property<float> CropLeft{1}; // share that is still on the bed

    static constexpr int swipes = 5;

private:
    void HarvestCrop();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const Haptics> _haptics{*this};
    int _swipesLeft = 0;
    Kiln::Ref<PlotManager> _plot;
    Kiln::Ref<Kiln::Animator> _animator; // plays "Harvest" at each swipe, "HarvestDone" at the last
};

} // namespace Quorvel::Tillwick
