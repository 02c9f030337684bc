/*
 * Moves the career's track so that the player's level is in view. OnStart derives a target level
 * from the experience and starts ScrollToMe when the page opens or that level changes. ScrollToMe
 * takes its goal from Target once and then approaches it frame by frame. The running routine is
 * held in _scrolling, so a new start replaces it and clearing it stops the movement.
 */
#include "Tillwick.Game/progression/career/FarmerCareerScrollToTarget.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/parts/ScrollListTo.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerScrollToTarget> listed;

void FarmerCareerScrollToTarget::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerScrollToTarget>(info)
        .Field("View", &FarmerCareerScrollToTarget::View)
        .Field("offset", &FarmerCareerScrollToTarget::offset)
        .Field("singleStep", &FarmerCareerScrollToTarget::singleStep)
        .Field("minDiff", &FarmerCareerScrollToTarget::minDiff)
        .Field("scrollTime", &FarmerCareerScrollToTarget::scrollTime)
        .Field("ForceOverTime", &FarmerCareerScrollToTarget::ForceOverTime);
}

void FarmerCareerScrollToTarget::OnStart() {
    // Keeps the target between 1 and 129: at level 1 with 0.4 of the way done, it is 1 rather than
    // 0.4.
    _targetLevel.Follow(_game->PlayerXp.LevelsGained().Map(
        [](float levels) { return std::clamp(levels, 1.0F, PlayerXp::highestLevel - 1.0F); }));
    // Coming back from one of the page's own popups isn't an opening, so the track stays where the
    // player left it.
    const auto isOpened = [](MenuId before, MenuId now) {
        return now == MenuId::FarmerCareerScreen && before != MenuId::FarmerCareerRewardPopup &&
               before != MenuId::FarmerCareerTutorialPopup;
    };
    // Pairwise needs a value before the first menu, which None supplies.
    Add(_uiState->MenuIdOpen.StartWith(MenuId::None)
            .Pairwise(isOpened)
            .Filter(RXExt::IsTrue)
            .DelayFrames(1)
            .Subscribe([this](bool) { _scrolling = ScrollToMe(); }));
    // The first value is skipped, so that merely subscribing doesn't scroll.
    Add(_targetLevel.Skip(1).Filter([this](float) { return Object().IsActive(); }).Subscribe([this](float) {
        _scrolling = ScrollToMe();
    }));
    // Scrolling by the player ends the automatic scrolling.
    Add(View->OnMoved.Raised().Subscribe([this](const auto&) { _scrolling = {}; }));
}

// Returns the track's position for the player's level, without a gap at either end.
float FarmerCareerScrollToTarget::Target() const {
    const Kiln::Rect view = View->Object().transform.LocalRect();
    const Kiln::Rect track = Object().transform.LocalRect();
    // The least position lines up the right and upper edges, the most the left and lower ones.
    // With a view from -400 to 400 and a track from -2000 to 0 along y, the position stays between
    // 400 and 1600.
    const Kiln::Vector2 least = view.Max() - track.Max();
    const Kiln::Vector2 most = view.min - track.min;
    const float target = offset + singleStep * _targetLevel.Value();
    // A track shorter than the view stays at its start: at the left, or at the top.
    return View->Horizontal ? std::min(std::max(target, least.x), most.x)
                            : std::max(std::min(target, most.y), least.y);
}

Kiln::Routine FarmerCareerScrollToTarget::ScrollToMe() {
    const auto& clock = Kiln::Engine::Current().clock;
    View->Stop(); // it may still be scrolling from before
    const float target = Target();
    const double start = clock.Time();
    while (true) {
        auto place = Object().transform.LocalPosition();
        float& along = View->Horizontal ? place.x : place.y;
        const float left = target - along;
        // The distance ends the routine, not scrollTime, which merely sets how fast the curve is
        // run through.
        if (std::abs(left) <= minDiff) co_return;
        // Covers a share of what is left, so steps shrink: at a share of 0.25, 100 units left give
        // a step of 25, then 18.75.
        along += ShareOfWay(ForceOverTime, static_cast<float>(clock.Time() - start) / scrollTime) * left;
        Object().transform.SetLocalPosition(place);
        co_await Kiln::Frames(1);
    }
}

} // namespace Quorvel::Tillwick
