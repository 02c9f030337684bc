#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel {

// Keeps copies of a template below its object and hands out those that are inactive. Whoever gets one
// activates it, and deactivates it to give it back.
class PoolManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(GameInstantiator& gameInstantiator) { instantiator = &gameInstantiator; }
    static constexpr auto Injection = &PoolManager::Construct;

    // Makes the first copies.
    void Init();
    // A free copy, still inactive; null when there is none and the pool may not grow.
    Kiln::SceneObject* GetPooledObject();
    template <class T> T* GetPooledComponent() {
        const auto* object = GetPooledObject();
        return object ? object->Get<T>() : nullptr;
    }

    ObjectTemplate Prefab;
    int initialSize = 0;
    bool AllowGrowth = false;
    GameInstantiator* instantiator = nullptr; // pools made by code are given theirs

private:
    Kiln::SceneObject& AddCopy();
};

} // namespace Quorvel
