#pragma once

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"

namespace Quorvel::Tillwick {

class GameService;
class UIState;

// Moves the career's track to the player's level when its page opens, and on with each level that is claimed.
// A popup on the page leaves it where it is.
class FarmerCareerScrollToTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    Kiln::Ref<Kiln::ScrollView> View;
    float offset = 0;          // where the track stands for level 1
    float singleStep = 1;      // from there with each level
    float minDiff = 1;         // that near is near enough
    float scrollTime = 1;      // in seconds, for the curve
    Kiln::Curve ForceOverTime; // the share of the way that is gone in 1/60 of a second

private:
    float Target() const;
    Kiln::Routine ScrollToMe();

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Derived<float> _targetLevel;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
