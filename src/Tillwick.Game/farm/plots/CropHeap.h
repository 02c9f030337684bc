#pragma once

#include "Kiln/canvas/Particles.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;

// What has piled up on a bed while nobody came: the longer it took, the more. When it is collected, all of it
// bursts out.
class CropHeap : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    // How many pieces lie there after so many minutes.
    std::size_t CountFor(float minutes) const;
    void GrowTo(std::size_t count);
    void Empty();
    Kiln::Routine Pile();
    void AddPiece(Kiln::Vector2 place);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    const PlotManager* _plot = nullptr;
    std::size_t _count = 0; // that there shall be

    std::vector<float> _minutes; // that it takes for each of the counts
    std::vector<int> _counts;
    std::vector<Kiln::Vector2> _places; // one after another
    ObjectTemplate _piece;              // shows the crop, and plays "Drop"
    Kiln::Ref<Kiln::SceneObject> _pieces;
    Kiln::Ref<Kiln::Particles> _burst;
};

} // namespace Quorvel::Tillwick
