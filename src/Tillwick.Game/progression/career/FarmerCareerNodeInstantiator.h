#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class GameService;
struct CareerRewardData;

// Puts a node for each level on the career's track, from top to bottom. They come a few at a time, so that
// the page opens at once.
class FarmerCareerNodeInstantiator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override { Play(MakeNodes()); }

    static constexpr const char* ResourcePath = "FarmerCareer/Items/FarmerCareerItem_{0}"; // {0}: CareerItem
    ObjectTemplate DefaultNode; // for levels without such a template
    float FirstPlace = 0;       // distance of level 1 from the track's upper end
    float Step = 150;           // distance between levels

private:
    Kiln::Routine MakeNodes();
    void MakeNode(const CareerRewardData& data);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
};

} // namespace Quorvel::Tillwick
