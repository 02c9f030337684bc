#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Lets an animation or a button destroy its object, or the parent.
class DeleteGameObject : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<DeleteGameObject>(info)
            .Operation("DeleteThisObject", &DeleteGameObject::DeleteThisObject)
            .Operation("DeleteParentObject", &DeleteGameObject::DeleteParentObject);
    }
    void DeleteThisObject() { Object().Destroy(); }
    void DeleteParentObject() { Object().Parent()->Destroy(); }
};
const Kiln::Listed<DeleteGameObject> listed;

} // namespace

} // namespace Quorvel
