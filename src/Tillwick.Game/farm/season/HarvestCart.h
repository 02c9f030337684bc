#pragma once

#include "Kiln/canvas/Camera.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/PoolManager.h"

namespace Quorvel::Tillwick {

class PlotManager;

// The tractor's cart. Crops that the player sweeps off the beds fly into it and pile up.
class HarvestCart : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Throw(const PlotManager& plot);

private:
    Kiln::Routine ThrowCrops(Kiln::Vector3 from, std::string crop);
    void ThrowCrop(Kiln::Vector3 from, const std::string& crop);
    void PileUp(const std::string& crop);

    int _cropsOfSwipe = 3;
    float _flightSeconds = 0.5F;
    Kiln::Ref<PoolManager> _crops; // in the user interface, so that they fly over everything
    Kiln::Ref<Kiln::Camera> _uiCamera;
    Kiln::Ref<Kiln::SceneObject> _pile; // its children appear one after another
    Kiln::Ref<Kiln::Animator> _animator;
    std::size_t _loaded = 0;
};

} // namespace Quorvel::Tillwick
