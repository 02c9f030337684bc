/*
 * Fills a pool with inactive children and hands them out by looking for one that isn't set active.
 * Nothing else records use, so a caller must activate its copy before the next request, or that
 * request returns the same one.
 */
#include "Tillwick.Core/scene/PoolManager.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<PoolManager> listed;

void PoolManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PoolManager>(info)
        .Field("Prefab", &PoolManager::Prefab)
        .Field("initialSize", &PoolManager::initialSize)
        .Field("AllowGrowth", &PoolManager::AllowGrowth);
}

void PoolManager::Init() {
    for (int i = 0; i < initialSize; ++i)
        AddCopy();
}

Kiln::SceneObject* PoolManager::GetPooledObject() {
    for (const auto& child : Object().Children())
        if (!child->IsSetActive()) return child.get();
    return AllowGrowth ? &AddCopy() : nullptr;
}

Kiln::SceneObject& PoolManager::AddCopy() {
    auto& copy = instantiator->Instantiate(Prefab);
    copy.SetParent(&Object(), false);
    copy.SetActive(false);
    return copy;
}

} // namespace Quorvel
