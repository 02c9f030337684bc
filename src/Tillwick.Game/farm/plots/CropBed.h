#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

struct PlotData;

// Shows the crop on its bed: animals or plants that grow during the round. The crop table names the bed: a
// template with an object "plants", whose sprites named "crop" show the crop.
class CropBed : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnStart() override;

private:
    void ShowCrop(const PlotData& crop);
    void Grow(float share);
    void ShowRipe(bool ripe);
    // Shows more plants for more stacks. The harvest of the whole farm takes them away step by step.
    void ShowPlants(float stacks, float left);

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    float _smallest = 0.35F;    // size of a new plant, as a share of its full size
    float _fullFrom = 10;       // stacks from which all plants are shown
    float _flickerBelow = 0.5F; // seconds of a round; in shorter ones, plants would flicker
    Kiln::Ref<Kiln::SceneObject> _plants;
    float _shown = -1;
    bool _isRipe = false;
};

} // namespace Quorvel::Tillwick
