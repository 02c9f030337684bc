#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Puts the children of its object at equal distances, like the posts of a fence.
class NodeSpacer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<NodeSpacer>(info)
            .Field("margin", &NodeSpacer::margin)
            .Field("spacing", &NodeSpacer::spacing);
    }
    void OnEnabled() override {
        auto place = margin;
        for (const auto& child : Object().Children()) {
            child->transform.SetLocalPosition(place);
            place = place + spacing;
        }
    }

    Kiln::Vector3 margin; // position of the first child
    Kiln::Vector3 spacing;
};
const Kiln::Listed<NodeSpacer> listed;

} // namespace

} // namespace Quorvel
