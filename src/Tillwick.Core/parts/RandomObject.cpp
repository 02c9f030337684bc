#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shows a random one of several objects, chosen when its own object is created.
class RandomObject : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RandomObject>(info)
            .Field("objectPool", &RandomObject::objectPool)
            .Field("currentIndex", &RandomObject::currentIndex);
    }
    void OnCreated() override {
        objectPool.at(currentIndex)->SetActive(false);
        const int count = static_cast<int>(objectPool.size());
        currentIndex = static_cast<std::size_t>(Kiln::Random::ForEffects().Next(0, count));
        objectPool[currentIndex]->SetActive(true);
    }

private:
    std::vector<Kiln::Ref<Kiln::SceneObject>> objectPool;
    std::size_t currentIndex = 0; // index of the visible object
};

const Kiln::Listed<RandomObject> listed;

} // namespace

} // namespace Quorvel
