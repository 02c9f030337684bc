#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shows one of several objects, another one each time it is made.
class RandomObject : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RandomObject>(info)
            .Field("objectPool", &RandomObject::objectPool)
            .Field("currentIndex", &RandomObject::currentIndex);
    }
    void OnCreated() override {
        objectPool.at(currentIndex)->SetActive(false);
        // With a source of its own: what is only looked at changes nothing in the game.
        currentIndex = static_cast<std::size_t>(Kiln::Random().Next(0, static_cast<int>(objectPool.size())));
        objectPool[currentIndex]->SetActive(true);
    }

private:
    std::vector<Kiln::Ref<Kiln::SceneObject>> objectPool;
    std::size_t currentIndex = 0; // the one that is shown at first
};

const Kiln::Listed<RandomObject> listed;

} // namespace

} // namespace Quorvel
