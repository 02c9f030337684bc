#pragma once

#include "Kiln/canvas/Particles.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;

// The heap of uncollected crop on a bed. It grows with the time since the last collection, and bursts at the
// next one.
class CropHeap : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    // Returns how many pieces show the crop of this many minutes.
    std::size_t CountFor(float minutes) const;
    void GrowTo(std::size_t count);
    void Empty();
    Kiln::Routine DropPieces();
    void AddPiece(Kiln::Vector2 place);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    const PlotManager* _plot = nullptr;
    std::size_t _count = 0; // number of pieces, including those still to fall

    std::vector<float> _minutes; // minutes of growth from which each count applies
    std::vector<int> _counts;
    std::vector<Kiln::Vector2> _places; // where the pieces lie, in the order in which they fall
    ObjectTemplate _piece;              // shows the crop, and plays "Drop"
    Kiln::Ref<Kiln::SceneObject> _pieces;
    Kiln::Ref<Kiln::Particles> _burst;
};

} // namespace Quorvel::Tillwick
