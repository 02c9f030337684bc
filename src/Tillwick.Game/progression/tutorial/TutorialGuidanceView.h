#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/tutorial/TutorialGuidance.h"

#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class Planting;
class PopupVisibilityRegistry;
class SessionStartService;
class TutorialMenuGate;
class TutorialPlayerGoals;

// How the tutorial's hand points at something.
struct TutorialFingerPose {
    static void Describe(Kiln::ClassInfo& info);

    TutorialGuidanceTarget Target = TutorialGuidanceTarget::None;
    Kiln::Ref<Kiln::SceneObject> Object; // what it points at
    Kiln::Vector2 Point;                 // position in the object's rectangle, from 0 to 1; may lie outside
    float Angle = 0;
};

// Shows a new player where to act: a hand points there, and the rest of the HUD may be dimmed. Belongs to the
// tutorial's object, and is destroyed with it.
class TutorialGuidanceView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Both are null on the farms of events.
    void Init(const TutorialPlayerGoals* goals, const TutorialMenuGate* gate);
    static constexpr auto Injection = &TutorialGuidanceView::Init;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    static constexpr int CarrotFarmPosition = 1;
    static constexpr int CowsFarmPosition = 2;
    static constexpr double AddStackReshowDelay = 2.5; // seconds after the last stack
    static constexpr double ReturnSeconds = 0.2;       // until the hand is back after a popup, at most

    bool IsCovered() const; // by a menu, a popup or the sun
    TutorialGuidance GuidanceFor() const;
    void Render(const TutorialGuidance& guidance);
    void UpdateTutorialPoints();
    void FindAddStackButton();
    // The pose for the target, or null while that can't be seen.
    const TutorialFingerPose* PoseOf(TutorialGuidanceTarget target) const;
    void PointAt(const TutorialFingerPose& pose) const;
    // Sets whether an object is drawn above the dimmed HUD.
    static void Lift(const Kiln::SceneObject& object, bool isLifted);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const SessionStartService> _session{*this};
    Kiln::Need<const PopupVisibilityRegistry> _popups{*this};
    const TutorialPlayerGoals* _goals = nullptr;
    const TutorialMenuGate* _gate = nullptr;
    TutorialGuidance _guidance;
    bool _points = false; // the last value given to TutorialPoints
    double _lastCovered = 0;
    bool _isPlanting = false; // until AddStackReshowDelay after the last stack

    // Parts of the scene.
    Kiln::Ref<Kiln::SceneObject> _hudDim;
    Kiln::Ref<Kiln::SceneObject> _cowsEdgeLight;
    Kiln::Ref<Kiln::SceneObject> _coinCounterHighlight;
    Kiln::Ref<Kiln::Animator> _tutorialFinger; // parameter: "Shown"
    Kiln::Ref<Planting> _planting;
    std::vector<TutorialFingerPose> _poses;
};

} // namespace Quorvel::Tillwick
