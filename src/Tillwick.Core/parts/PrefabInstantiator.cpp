#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel {

namespace {

// Makes one object of a template, at the beginning or the end of its own object's life. What comes at the end
// takes that object's place.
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
    Kiln::Ref<Kiln::SceneObject> Parent; // its own object if there is none
};
const Kiln::Listed<PrefabInstantiator> listed;

} // namespace

} // namespace Quorvel
