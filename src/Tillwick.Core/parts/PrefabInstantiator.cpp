#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel {

namespace {

// Copies a template when its own object is created, starts or is destroyed. In the last case the copy takes
// the object's place, unless Parent is set.
class PrefabInstantiator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<PrefabInstantiator>(info)
            .Field("InstantiateOnAwake", &PrefabInstantiator::InstantiateOnAwake)
            .Field("InstantiateOnStart", &PrefabInstantiator::InstantiateOnStart)
            .Field("InstantiateOnDestroy", &PrefabInstantiator::InstantiateOnDestroy)
            .Field("Prefab", &PrefabInstantiator::Prefab)
            .Field("Parent", &PrefabInstantiator::Parent)
            .Operation("InstantiateNow", &PrefabInstantiator::InstantiateNow);
    }

    void OnCreated() override {
        if (InstantiateOnAwake) InstantiateNow();
    }
    void OnStart() override {
        if (InstantiateOnStart) InstantiateNow();
    }
    void OnDestroyed() override {
        if (!InstantiateOnDestroy) return;
        if (Parent) return InstantiateNow();
        auto& made = GameInstantiator::Of(Object()).Instantiate(Prefab, Object().transform.Position());
        made.SetParent(Object().Parent());
    }
    void InstantiateNow() { GameInstantiator::Of(Object()).Instantiate(Prefab, Parent ? *Parent : Object()); }

    bool InstantiateOnAwake = false;
    bool InstantiateOnStart = false;
    bool InstantiateOnDestroy = false;
    ObjectTemplate Prefab;
    Kiln::Ref<Kiln::SceneObject> Parent; // of the copies; by default this object
};
const Kiln::Listed<PrefabInstantiator> listed;

} // namespace

} // namespace Quorvel
