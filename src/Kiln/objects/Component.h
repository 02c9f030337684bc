#pragma once

#include "Kiln/base/Function.h"
#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Subscription.h"

#include <memory>
#include <vector>

namespace Kiln {

class ClassInfo;
class Container;
class Routine;
class SceneObject;

// Marks a component that a scene has once: any file may name it, not only what stands below it.
struct Global {};

// A piece of behaviour on a scene object. Its functions below are called in this order; one that throws is
// logged, and the frame goes on.
//
// By the time of OnCreated the whole tree exists, its fields are set, and every component has been injected.
class Component : public Mortal, public std::enable_shared_from_this<Component> {
public:
    virtual ~Component() = default;

    virtual void OnCreated() {}   // once, before the object is first active
    virtual void OnEnabled() {}   // each time it becomes active
    virtual void OnStart() {}     // once, in its first active frame
    virtual void OnFrame() {}     // in every frame while it is active
    virtual void OnLateFrame() {} // after every OnFrame of the frame
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {} // only when it was created

    SceneObject& Object() const { return *_object; }
    const ClassInfo& Info() const { return *_info; }

    // Its own switch, and whether it and its object are active.
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const;
    // Whether it didn't get what it needs: then it never comes to life, and files can't reach it.
    bool IsBroken() const { return _broken; }

    // The subscription ends when the object is destroyed.
    void Add(Subscription subscription);
    // Plays a routine until it or the object ends.
    void Play(Routine routine);

    // Another component of the same object, or null.
    template <class T> T* Get() const;

    std::shared_ptr<const void> KeepAlive() const;

private:
    friend class SceneObject;
    friend class World;
    template <class T> friend class Need;

    SceneObject* _object = nullptr;
    const ClassInfo* _info = nullptr;
    std::vector<Function<void(Container&)>> _needs; // until they are met
    bool _enabled = true;
    bool _injected = false;
    bool _broken = false; // its injection failed
    bool _created = false;
    bool _active = false; // between OnEnabled and OnDisabled
    bool _started = false;
    bool _waitsForStart = false;
};

} // namespace Kiln
