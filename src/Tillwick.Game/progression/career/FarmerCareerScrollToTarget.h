#pragma once

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"

namespace Quorvel::Tillwick {

class GameService;
class UIState;

// Scrolls the career's track to the player's level when its page opens, and follows further progress. Closing
// a popup on the page doesn't move it.
class FarmerCareerScrollToTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    Kiln::Ref<Kiln::ScrollView> View;
    float offset = 0;          // the track's position at 0 levels; LevelsGained counts as at least 1
    float singleStep = 1;      // its movement for each level
    float minDiff = 1;         // distance at which the target counts as reached
    float scrollTime = 1;      // duration of the curve in seconds
    Kiln::Curve ForceOverTime; // share of the remaining way covered in 1/60 of a second

private:
    float Target() const;
    Kiln::Routine ScrollToMe();

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Derived<float> _targetLevel;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
