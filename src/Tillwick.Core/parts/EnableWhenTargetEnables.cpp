#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shows its object while another one is shown, wherever that is in the scene.
class EnableWhenTargetEnables : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<EnableWhenTargetEnables>(info).Field("target", &EnableWhenTargetEnables::target);
    }
    void OnCreated() override {
        Add(target->WhenEnabled().Subscribe([this](bool) { Object().SetActive(true); }));
        Add(target->WhenDisabled().Subscribe([this](bool) { Object().SetActive(false); }));
    }

private:
    Kiln::Ref<Kiln::SceneObject> target;
};

const Kiln::Listed<EnableWhenTargetEnables> listed;

} // namespace

} // namespace Quorvel
