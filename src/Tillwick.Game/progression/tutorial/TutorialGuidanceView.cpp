/*
 * Works out in each late frame what the tutorial should point at and applies it to the scene. The
 * guidance comes from the goals, the coins and the open menus; it is rendered only when it
 * changes, but the hand is placed every frame because its target may move. Subscriptions made at
 * the start supply the rest: the button for adding carrots and whether the player is planting
 * right now. The outcome is also published as TutorialPoints, which is switched off again on
 * destruction.
 */
#include "Tillwick.Game/progression/tutorial/TutorialGuidanceView.h"

#include "Kiln/canvas/Graphic.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/planting/Planting.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/tutorial/TutorialMenuGate.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TutorialGuidanceView> listed;

void TutorialFingerPose::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TutorialFingerPose>(info)
        .Field("Target", &TutorialFingerPose::Target)
        .Field("Object", &TutorialFingerPose::Object)
        .Field("Point", &TutorialFingerPose::Point)
        .Field("Angle", &TutorialFingerPose::Angle);
}

void TutorialGuidanceView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TutorialGuidanceView>(info)
        .Field("HudDim", &TutorialGuidanceView::_hudDim)
        .Field("CowsEdgeLight", &TutorialGuidanceView::_cowsEdgeLight)
        .Field("CoinCounterHighlight", &TutorialGuidanceView::_coinCounterHighlight)
        .Field("TutorialFinger", &TutorialGuidanceView::_tutorialFinger)
        .Field("Planting", &TutorialGuidanceView::_planting)
        .Field("Poses", &TutorialGuidanceView::_poses);
}

void TutorialGuidanceView::Init(const TutorialPlayerGoals* goals, const TutorialMenuGate* gate) {
    _goals = goals;
    _gate = gate;
}

// Hides the hand while the player plants, and shows it again once they have stopped.
void TutorialGuidanceView::OnStart() {
    const auto& isPlantingMode = _game->UI->ToggleMenuOn;
    const auto carrots = [this] { return _game->Plots.At(CarrotFarmPosition).State; };
    // Looks for the button only once, when planting mode is first on with the carrots unlocked.
    Add(isPlantingMode.First([carrots](bool isOn) { return isOn && !carrots()->Locked.Value(); })
            .Subscribe([this](bool) { FindAddStackButton(); }));
    // Each change of the mode subscribes anew and skips the current amount, so only later changes
    // count as planting.
    const auto planted =
        isPlantingMode.SwitchMap([carrots](bool) { return carrots()->ProductionAmount.Skip(1); });
    Add(planted.Subscribe([this](float) { _isPlanting = true; }));
    // Each stack restarts the wait: after stacks at 0, 1 and 2 seconds, the hand may return at
    // 4.5.
    Add(planted.Debounce(AddStackReshowDelay).Subscribe([this](float) { _isPlanting = false; }));
}

// The planting panels are made with the beds, so the scene can't refer to this button.
void TutorialGuidanceView::FindAddStackButton() {
    const auto pose =
        std::ranges::find(_poses, TutorialGuidanceTarget::AddStackButton, &TutorialFingerPose::Target);
    if (pose == _poses.end()) return;
    pose->Object = _planting->PanelAt(CarrotFarmPosition).FindDescendant("add");
    if (!pose->Object)
        Debug::LogWarning("[Tutorial] Carrots Add Stack button not found, Step 4 finger hidden");
}

void TutorialGuidanceView::OnLateFrame() {
    const auto guidance = GuidanceFor();
    if (guidance != _guidance) Render(guidance);
    if (const auto* pose = PoseOf(guidance.Target)) PointAt(*pose);
    // Must come after Render, because it reads the guidance stored there.
    UpdateTutorialPoints();
}

// Stays on while a popup hides the hand, and until the hand is back: otherwise another popup would open.
void TutorialGuidanceView::UpdateTutorialPoints() {
    const double now = Kiln::MainThread().Now();
    if (IsCovered()) _lastCovered = now;
    // Being covered can't switch this on, only keep it on: if the view was last covered at 10.0
    // seconds, it holds until 10.2 unless the guidance has a target again.
    const bool points =
        _guidance.Target != TutorialGuidanceTarget::None || (_points && now < _lastCovered + ReturnSeconds);
    if (std::exchange(_points, points) != points) _game->UI->TutorialPoints.Set(points);
}

// The empty guidance switches off the dimming and the lights, and returns lifted graphics to their
// normal order.
void TutorialGuidanceView::OnDestroyed() {
    Render({});
    if (_game->UI) _game->UI->TutorialPoints.Set(false);
}

bool TutorialGuidanceView::IsCovered() const {
    // Without goals there is no gate either, so the goals must be tested first.
    return _goals && (!_gate->IsClear.Value() || _popups->AnyVisible().Value());
}

TutorialGuidance TutorialGuidanceView::GuidanceFor() const {
    if (!_goals || IsCovered() || _session->ShowCloudSyncConflict.Value()) return {};
    const auto step = _goals->VisualStep.Value();
    // The two steps differ while a reached goal is still on show. Nothing is pointed out until
    // they agree.
    if (step != _game->Player.PlayerGoalStep.Value()) return {};
    const auto& carrots = _game->Plots.At(CarrotFarmPosition);
    const auto& cows = _game->Plots.At(CowsFarmPosition);
    const auto& coins = _game->Player.Money.Value();
    auto guidance =
        TutorialGuidance::For(step, _game->Player.AutomateCarrotsShopOpened, !cows.State->Locked.Value(),
                              coins >= cows.Data->Economy->IngredientUnlockPrice);
    using enum TutorialGuidanceTarget;
    // A player who can't pay for a stack must collect coins first.
    if (coins < carrots.StackPrice.Value()) {
        // The dimming tells the two steps that use the toggle apart: the hint to enter planting
        // mode disappears, the one to leave it stays.
        if (guidance.Target == PlantingToggle && guidance.DimsHud) return {};
        if (guidance.Target == AddStackButton) guidance.Target = PlantingToggle;
    }
    // Comes after the coin check, so a player whose last stack used up the coins is sent to the
    // toggle at once, not after the delay.
    if (guidance.Target == AddStackButton && _isPlanting) guidance.Target = None;
    // The target may not be visible yet.
    if (guidance.Target != None && !PoseOf(guidance.Target)) return {};
    return guidance;
}

void TutorialGuidanceView::Render(const TutorialGuidance& guidance) {
    _guidance = guidance;
    if (_hudDim) _hudDim->SetActive(guidance.DimsHud);
    if (_cowsEdgeLight) _cowsEdgeLight->SetActive(guidance.ShowsCowsEdgeLight);
    if (_coinCounterHighlight) _coinCounterHighlight->SetActive(guidance.HighlightsCoinCounter);
    // Goes over every pose, not just the target's, so that an object lifted earlier drops back.
    for (const auto& pose : _poses)
        if (pose.Object) Lift(*pose.Object, guidance.DimsHud && pose.Target == guidance.Target);
    if (_tutorialFinger) _tutorialFinger->SetBool("Shown", guidance.Target != TutorialGuidanceTarget::None);
}

// Only the first pose listed for a target counts. If its object is inactive, no later one is
// tried.
const TutorialFingerPose* TutorialGuidanceView::PoseOf(TutorialGuidanceTarget target) const {
    const auto pose = std::ranges::find(_poses, target, &TutorialFingerPose::Target);
    return pose != _poses.end() && pose->Object && pose->Object->IsActive() ? &*pose : nullptr;
}

void TutorialGuidanceView::PointAt(const TutorialFingerPose& pose) const {
    const auto& target = *pose.Object;
    const auto rect = target.transform.LocalRect();
    // A rectangle from (-50, -20) with size (100, 40) and the point (0.5, 1) gives (0, 20), the
    // middle of its upper edge.
    const auto point = rect.min + Kiln::Vector2{rect.size.x * pose.Point.x, rect.size.y * pose.Point.y};
    auto& finger = _tutorialFinger->Object().transform;
    finger.SetPosition(target.transform.ToWorld({point.x, point.y, 0}));
    finger.SetLocalRotation(pose.Angle);
}

void TutorialGuidanceView::Lift(const Kiln::SceneObject& object, bool isLifted) {
    // Sets fixed orders and doesn't remember the old ones, so graphics with an order of their own
    // would end up at 0.
    for (auto* graphic : object.GetAllInChildren<Kiln::Graphic>())
        graphic->SetOrder(isLifted ? 1 : 0);
}

} // namespace Quorvel::Tillwick
