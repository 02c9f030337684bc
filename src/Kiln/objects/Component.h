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

// Marks a component that a scene has only once: any object can refer to it, not only those below it.
struct Global {};

// A piece of behaviour on a scene object. The functions below are called in this order. An error in one of
// them is logged, and the frame goes on.
//
// When OnCreated is called, the whole tree exists, its fields are set, and every component is injected.
class Component : public Destroyable, public std::enable_shared_from_this<Component> {
public:
    virtual ~Component() = default;

    virtual void OnCreated() {}   // once, when the object first becomes active
    virtual void OnEnabled() {}   // each time it becomes active
    virtual void OnStart() {}     // once, in its first active frame
    virtual void OnFrame() {}     // in every frame while it is active
    virtual void OnLateFrame() {} // after every OnFrame of the frame
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {} // only if OnCreated was called

    SceneObject& Object() const { return *_object; }
    const ClassInfo& Info() const { return *_info; }

    // The component's own switch. IsActive also requires an active object.
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const;
    // Whether its injection failed. Then the functions above are never called, and calls and bindings in
    // scene files don't find it.
    bool IsBroken() const { return _broken; }

    // The subscription ends when the object is destroyed.
    void Add(Subscription subscription);
    // Runs a routine until it ends or the object is destroyed.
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
    std::vector<Function<void(Container&)>> _needs; // functions that set the Need members at injection
    bool _enabled = true;
    bool _injected = false;
    bool _broken = false; // its injection failed
    bool _created = false;
    bool _active = false; // between OnEnabled and OnDisabled
    bool _started = false;
    bool _waitsForStart = false;
};

} // namespace Kiln
