#pragma once

#include "Kiln/motion/Timeline.h"

#include <map>
#include <set>

namespace Kiln {

// Plays timelines, one at a time, and goes from one to the next as its transitions say. The first one plays
// when the object becomes active. Triggers and values are cleared when it is deactivated.
class Animator : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    // Starts a timeline from its beginning. Returns whether there is one; an unknown name is logged.
    bool Play(const std::string& timeline);
    // Jumps to this share of the current timeline. Moments before it aren't raised.
    void SkipTo(float share);
    // Jumps to the end of the current timeline, unless it loops.
    void SkipToEnd();
    // Sets a trigger. The first transition that waits for the trigger clears it.
    void SetTrigger(const std::string& name);
    void SetBool(const std::string& name, bool value) { SetFloat(name, value ? 1 : 0); }
    void SetInteger(const std::string& name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(const std::string& name, float value);
    float GetFloat(const std::string& name) const;

    // The timeline that plays, and whether it has come to its end.
    const std::string& Current() const;
    bool HasEnded() const;
    // Sends the name of each timeline that comes to its end.
    Stream<std::string> Ended() const { return _ended; }

    float Speed = 1;
    bool Unscaled = false; // uses real time, even if the game's time is scaled
    bool Idle = false;     // its motion is an IdleMotion, drawn less often while nothing else happens
    std::vector<Timeline> Timelines;
    std::vector<Transition> Transitions;

private:
    // The state of an object before any timeline changed it.
    struct Rest {
        Vector2 place;
        Vector3 scale;
        float rotation;
        Colour colour;
    };

    void StartTimeline(std::size_t index);
    bool FollowTransition();
    bool Holds(const std::string& condition);
    void Advance(float seconds);
    bool RaiseMoments(float from, float to, bool withEnd);
    void Apply() const;
    void ApplyTrack(const Track& track) const;

    std::map<SceneObject*, Rest> _rests;
    std::set<std::string> _triggers;
    std::map<std::string, float> _values;
    std::size_t _current = 0;
    std::uint64_t _starts = 0; // how many timelines have been started
    float _time = 0;
    bool _isAtEnd = false;
    Subject<std::string> _ended;
};

} // namespace Kiln
