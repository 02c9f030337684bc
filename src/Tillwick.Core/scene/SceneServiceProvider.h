#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Lets services that live as long as the game reach one that only exists in the main scene.
template <class T> class ISceneServiceProvider {
public:
    virtual ~ISceneServiceProvider() = default;
    // Returns the service, or null while there is no main scene.
    virtual T* Current() const = 0;
    // Sends the present service, if there is one, and each later one.
    virtual Kiln::Stream<T*> Whenever() const = 0;
};

// The main scene sets its service here and clears it when it ends.
template <class T> class SceneServiceProvider : public ISceneServiceProvider<T> {
public:
    T* Current() const override { return _current.Value(); }
    Kiln::Stream<T*> Whenever() const override {
        return _current.Filter([](T* instance) { return instance != nullptr; });
    }

    void Set(T& instance) { _current.Set(&instance); }
    void Clear() { _current.Set(nullptr); }
    void Dispose() { _current.Complete(); }

private:
    Kiln::Property<T*> _current{nullptr};
};

} // namespace Quorvel
