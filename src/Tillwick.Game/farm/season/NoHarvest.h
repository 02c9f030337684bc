#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"

namespace Quorvel::Tillwick {

// Stands where harvests are played: there are none yet.
class NoHarvest : public Kiln::Component, public IHarvestManager {
public:
    Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const override { return _onGoing; }
    void StartHarvestEvent() override {}
    void FlyToTractor(const PlotManager&) override {}
    void ShowHarvestEndEventAfterLoad() override {}

private:
    Kiln::Property<bool> _onGoing{false};
};

} // namespace Quorvel::Tillwick
