#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Moves its object to another parent in its first frame: for a part of a template that belongs elsewhere,
// such as above everything else.
class MoveAfterStart : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<MoveAfterStart>(info).Field("FutureParent", &MoveAfterStart::FutureParent);
    }
    void OnStart() override { Object().SetParent(FutureParent.Get()); }

private:
    Kiln::Ref<Kiln::SceneObject> FutureParent;
};

const Kiln::Listed<MoveAfterStart> listed;

} // namespace

} // namespace Quorvel
