/*
 * Plays timelines of keyed tracks on scene objects and switches between them by conditions. Each
 * frame moves the current timeline's time, applies its tracks, raises the moments it passed and
 * then follows the transitions whose conditions hold. Track values for place, scale and rotation
 * are relative to the state recorded in OnCreated, which must therefore run before a timeline is
 * applied. Every start goes through StartTimeline, whose counter lets a running advance notice
 * that a call has replaced its timeline.
 */
#include "Kiln/motion/Animator.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/canvas/Graphic.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

namespace Kiln {

static const Listed<Animator> listed;

void Animator::Describe(ClassInfo& info) {
    Class<Animator>(info)
        .Field("Speed", &Animator::Speed)
        .Field("Unscaled", &Animator::Unscaled)
        .Field("Idle", &Animator::Idle)
        .Field("Timelines", &Animator::Timelines)
        .Field("Transitions", &Animator::Transitions)
        .Operation("Play", &Animator::Play)
        .Operation("SetTrigger", &Animator::SetTrigger);
}

// An object's position. That of a rectangle is relative to its anchor, which moves with the parent's size.
static Vector2 PlaceOf(const Transform& transform) {
    return transform.IsRect() ? transform.Anchors().position : transform.LocalPosition().XY();
}

// Writes in the same coordinates that PlaceOf reads, and keeps the depth of an object that is not
// a rectangle.
static void SetPlaceOf(Transform& transform, Vector2 place) {
    if (transform.IsRect()) return transform.SetAnchoredPosition(place);
    transform.SetLocalPosition({place.x, place.y, transform.LocalPosition().z});
}

void Animator::OnCreated() {
    for (const Timeline& timeline : Timelines)
        for (const Track& track : timeline.Tracks) {
            if (!track.Object) continue;
            const auto& transform = track.Object->transform;
            const auto* graphic = track.Object->Get<Graphic>();
            // An object with several tracks gets one entry; try_emplace leaves the first in place.
            // ApplyTrack looks objects up with at, which throws for one that has no entry.
            _rests.try_emplace(track.Object.Get(),
                               Rest{PlaceOf(transform), transform.LocalScale(), transform.LocalRotation(),
                                    graphic ? graphic->GetColour() : Colour()});
        }
}

void Animator::OnEnabled() {
    // Each enabling begins again with the first timeline, wherever the animator stood when it was
    // disabled.
    if (!Timelines.empty()) StartTimeline(0);
}

void Animator::OnDisabled() {
    _triggers.clear();
    _values.clear();
}

void Animator::OnFrame() {
    if (Timelines.empty()) return;
    std::optional<IdleMotion> idle;
    if (Idle) idle.emplace();
    const auto& clock = Engine::Current().clock;
    // Speed scales the time: at 2, a frame of 0.02 seconds advances 0.04. At 0 or below the
    // timeline stands still, but transitions are still followed.
    Advance(static_cast<float>(Unscaled ? clock.UnscaledFrameSeconds() : clock.FrameSeconds()) * Speed);
    // Several transitions may follow each other in one frame. The limit stops a cycle of transitions.
    for (std::size_t i = 0; i < Transitions.size() && FollowTransition(); ++i) {
    }
}

bool Animator::Play(const std::string& timeline) {
    const auto found = std::ranges::find(Timelines, timeline, &Timeline::Name);
    if (found == Timelines.end()) {
        WriteLog(LogLevel::Warning, Object().Path() + " has no timeline \"" + timeline + "\".");
        return false;
    }
    StartTimeline(static_cast<std::size_t>(found - Timelines.begin()));
    return true;
}

// Takes a share of the duration, so 0.5 of a timeline of 2 seconds is second 1. It raises no
// moments and does not mark the end. After SkipTo(1), the next advance raises the moments at the
// very end and publishes it.
void Animator::SkipTo(float share) {
    if (Timelines.empty()) return;
    _time = share * Timelines[_current].Duration();
    Apply();
}

void Animator::SkipToEnd() {
    const bool hasStarted = _starts > 0; // false if the object has never been active
    if (hasStarted && !_isAtEnd && !Timelines[_current].Loop) SkipTo(1);
}

// The trigger waits until a transition uses it up or the animator is disabled.
void Animator::SetTrigger(const std::string& name) { _triggers.insert(name); }

void Animator::SetFloat(const std::string& name, float value) { _values[name] = value; }

// A name that was never set counts as 0, so a condition such as "!Open" holds from the start.
float Animator::GetFloat(const std::string& name) const {
    const auto found = _values.find(name);
    return found == _values.end() ? 0 : found->second;
}

const std::string& Animator::Current() const {
    static const std::string none;
    return Timelines.empty() ? none : Timelines[_current].Name;
}

bool Animator::HasEnded() const { return _isAtEnd; }

// If another timeline still plays, it jumps to its end first, so that nothing stops half way.
void Animator::StartTimeline(std::size_t index) {
    // Must come before _current changes, because SkipTo works on the current timeline.
    if (index != _current && _starts > 0 && !_isAtEnd) SkipTo(1);
    // Counts restarts of the same timeline too, which a comparison of _current would miss.
    ++_starts;
    _current = index;
    _time = 0;
    _isAtEnd = false;
    Apply();
}

void Animator::Advance(float seconds) {
    if (_isAtEnd || seconds <= 0) return;
    const Timeline& timeline = Timelines[_current];
    const float duration = timeline.Duration();
    // A looping timeline without duration is treated as one that ends, since fmod by 0 gives NaN.
    const bool loops = timeline.Loop && duration > 0;
    const float before = _time;
    const float after = before + seconds;
    const bool reachesEnd = after >= duration;
    _time = loops ? std::fmod(after, duration) : std::min(after, duration);
    Apply();

    // Raises each moment that was passed, however long the frame was.
    if (!RaiseMoments(before, reachesEnd ? duration : after, reachesEnd)) return;
    // With a duration of 2, going from 1.9 by 0.3 raises the moments from 1.9 through 2, then
    // those from 0 up to 0.2.
    if (loops && reachesEnd) RaiseMoments(0, _time, false);
    if (loops || !reachesEnd) return;
    // Set before publishing: a listener that starts a timeline within the call clears it, and
    // setting it afterwards would halt that new timeline.
    _isAtEnd = true;
    _ended.Publish(std::string(Current()));
}

// Raises the moments from one time up to another. Returns false if one of them has started a timeline, which
// replaces this one.
bool Animator::RaiseMoments(float from, float to, bool withEnd) {
    const auto starts = _starts;
    for (std::size_t i = 0; i < Timelines[_current].Moments.size(); ++i) {
        const Moment& moment = Timelines[_current].Moments[i];
        // The upper limit is left out unless it is the end, so a moment on the border of two
        // frames is raised once, by the later one.
        if (moment.At < from || moment.At > to || (moment.At == to && !withEnd)) continue;
        // A copy, because a call may change the list of moments and leave the reference dangling.
        const auto calls = moment.Calls;
        calls.Raise();
        if (_starts != starts) return false;
    }
    return true;
}

// Takes the first transition that holds, so their order is their priority. Returns true also when
// it drops one with an unknown target, and OnFrame then tries again.
bool Animator::FollowTransition() {
    for (auto transition = Transitions.begin(); transition != Transitions.end(); ++transition) {
        if (transition->From != "any" && transition->From != Current()) continue;
        if (!Holds(transition->When)) continue;
        // Used up before the start; otherwise the condition would still hold on the next pass in
        // the same frame.
        const bool wasTriggered = _triggers.erase(transition->When) > 0;
        // A flag that stays set must not start the same timeline again and again.
        if (transition->To == Current() && !wasTriggered) continue;
        // Erasing invalidates the iterator, which is harmless only because the method returns
        // right after.
        if (!Play(transition->To)) Transitions.erase(transition); // or it would log a warning in every frame
        return true;
    }
    return false;
}

bool Animator::Holds(const std::string& condition) {
    // Comes first, so "end" means the timeline's end even if a trigger has that name.
    if (condition == "end") return _isAtEnd;
    if (_triggers.contains(condition)) return true;
    if (condition.find(' ') == std::string::npos) // most conditions are only a flag
        return condition.starts_with("!") ? GetFloat(condition.substr(1)) == 0 : GetFloat(condition) != 0;
    // Expects three words with blanks between them, as in "Level > 3". A limit that is no number
    // counts as 0.
    std::istringstream words(condition);
    std::string name, comparison, number;
    words >> name >> comparison >> number;
    const float value = GetFloat(name);
    const float limit = std::strtof(number.c_str(), nullptr);
    if (comparison == ">") return value > limit;
    if (comparison == "<") return value < limit;
    // What is neither > nor < is an exact comparison.
    return value == limit;
}

void Animator::Apply() const {
    for (const Track& track : Timelines[_current].Tracks)
        if (track.Object) ApplyTrack(track);
}

void Animator::ApplyTrack(const Track& track) const {
    SceneObject& object = *track.Object;
    auto& transform = object.transform;
    // Values build on the rest and not on the present state, so repeated calls do not add up: with
    // a rest at x = 100, a value of 5 gives 105 each time.
    const Rest& rest = _rests.at(&object);
    const float value = track.Keys.At(_time);
    const auto scale = [&](float x, float y) {
        transform.SetLocalScale({rest.scale.x * x, rest.scale.y * y, rest.scale.z});
    };
    // The present place and scale supply the axis that a track does not drive, so separate X and Y
    // tracks can work together.
    const Vector2 place = PlaceOf(transform);
    const Vector3 now = transform.LocalScale();
    switch (track.Property) {
    case TrackProperty::X:
        SetPlaceOf(transform, {rest.place.x + value, place.y});
        break;
    case TrackProperty::Y:
        SetPlaceOf(transform, {place.x, rest.place.y + value});
        break;
    case TrackProperty::Scale:
        scale(value, value);
        break;
    case TrackProperty::ScaleX:
        transform.SetLocalScale({rest.scale.x * value, now.y, now.z});
        break;
    case TrackProperty::ScaleY:
        transform.SetLocalScale({now.x, rest.scale.y * value, now.z});
        break;
    case TrackProperty::Rotation:
        transform.SetLocalRotation(rest.rotation + value);
        break;
    case TrackProperty::Active:
        object.SetActive(value >= 0.5F);
        break;
    case TrackProperty::Picture:
        // Cuts off the fraction and clamps to the list: of three pictures, 1.7 picks index 1 and 7
        // picks index 2. Negative values are raised to 0 before the cast, which is undefined for
        // them.
        if (auto* holder = object.Get<IPictureHolder>(); holder && !track.Pictures.empty())
            holder->SetPicture(track.Pictures[std::min(static_cast<std::size_t>(std::max(value, 0.0F)),
                                                       track.Pictures.size() - 1)]);
        break;
    case TrackProperty::Opacity:
        // A group takes precedence and gets the value itself. A graphic's value scales its rest
        // opacity: 0.8 at rest and 0.5 give 0.4.
        if (auto* group = object.Get<CanvasGroup>()) return group->SetOpacity(value);
        if (auto* graphic = object.Get<Graphic>()) {
            Colour colour = graphic->GetColour();
            colour.a = rest.colour.a * value;
            graphic->SetColour(colour);
        }
        break;
    case TrackProperty::Colour:
        // Replaces the colour without regard to the rest. If an Opacity track drives the same
        // graphic, the later track decides the alpha.
        if (auto* graphic = object.Get<Graphic>(); graphic && !track.Colours.empty())
            graphic->SetColour(MixOf(track.Colours, value));
        break;
    }
}

} // namespace Kiln
