#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel {

// Keeps copies of a template below its object, to be used again and again. The caller activates the copy that
// it gets, and deactivates it to give it back.
class PoolManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(GameInstantiator& gameInstantiator) { instantiator = &gameInstantiator; }
    static constexpr auto Injection = &PoolManager::Construct;

    // Makes the first copies.
    void Init();
    // Returns an inactive copy, or null if there is none and the pool may not grow.
    Kiln::SceneObject* GetPooledObject();
    template <class T> T* GetPooledComponent() {
        const auto* object = GetPooledObject();
        return object ? object->Get<T>() : nullptr;
    }

    ObjectTemplate Prefab;
    int initialSize = 0;
    bool AllowGrowth = false;
    GameInstantiator* instantiator = nullptr; // must be set by hand in pools that aren't injected

private:
    Kiln::SceneObject& AddCopy();
};

} // namespace Quorvel
