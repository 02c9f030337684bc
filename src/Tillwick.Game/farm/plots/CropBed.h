#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

struct PlotData;

// What grows on a plot: animals on a pasture, or plants on soil that get bigger with the round. The crop's
// table names the bed, a template with "plants" in which whatever is named "crop" shows the crop.
class CropBed : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnStart() override;

private:
    void ShowCrop(const PlotData& crop);
    void Grow(float share);
    void ShowRipe(bool ripe);
    // A few stacks are a few plants; the harvest of the whole farm takes them away one by one.
    void ShowPlants(float stacks, float left);

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    float _smallest = 0.35F;    // of a plant that was just planted
    float _fullFrom = 10;       // stacks
    float _flickerBelow = 0.5F; // seconds of a round in which nothing could be seen growing
    Kiln::Ref<Kiln::SceneObject> _plants;
    float _shown = -1;
    bool _isRipe = false;
};

} // namespace Quorvel::Tillwick
