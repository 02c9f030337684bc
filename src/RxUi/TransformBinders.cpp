/*
 * Components that write each value of a stream into the transform of their object. Bind only
 * subscribes and hands the subscription to Add; the transform changes later, whenever a value
 * arrives. The position and anchor binders are templates that take the setter or the corner as an
 * argument, so a concrete class adds just a name. Each concrete class has a Listed constant beside
 * it.
 */
#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"

// Binders that size and place their object.
namespace Quorvel {

namespace {

// Scales the chosen axes; the others stay as they are.
class RxUiScale : public RxUiBaseComponent<IObservableFloatReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiScale>(info)
            .Base<RxUiBaseComponent>()
            .Field("ScaleX", &RxUiScale::ScaleX)
            .Field("ScaleY", &RxUiScale::ScaleY)
            .Field("ScaleZ", &RxUiScale::ScaleZ);
    }
    void Bind(const Kiln::Stream<float>& values) override {
        Add(values.Subscribe([this](float value) {
            // Starts from the current scale, so axes without a flag are written back unchanged:
            // with only ScaleY set, a value of 2 turns (1, 1, 1) into (1, 2, 1).
            auto scale = Object().transform.LocalScale();
            if (ScaleX) scale.x = value;
            if (ScaleY) scale.y = value;
            if (ScaleZ) scale.z = value;
            Object().transform.SetLocalScale(scale);
        }));
    }

    bool ScaleX = false;
    bool ScaleY = false;
    bool ScaleZ = false;
};
const Kiln::Listed<RxUiScale> scale;

// Sets the position in the world or in the parent.
template <auto Set> class PlaceBinder : public RxUiBaseComponent<IObservableVector3Reference> {
    void Bind(const Kiln::Stream<Kiln::Vector3>& values) override {
        Add(values.Subscribe([this](Kiln::Vector3 value) { (Object().transform.*Set)(value); }));
    }
};
class RxUiPosition : public PlaceBinder<&Kiln::Transform::SetPosition> {};
const Kiln::Listed<RxUiPosition> position;
class RxUiLocalPosition : public PlaceBinder<&Kiln::Transform::SetLocalPosition> {};
const Kiln::Listed<RxUiLocalPosition> localPosition;

// Anchors a corner of a rectangle in its parent, from 0 to 1.
template <auto Corner> class AnchorBinder : public RxUiBaseComponent<IObservableVector2Reference> {
    void Bind(const Kiln::Stream<Kiln::Vector2>& values) override {
        auto& transform = Object().transform;
        // Checked before subscribing, so an object without a rectangle fails at binding and not at
        // the first value.
        if (!transform.IsRect()) throw Kiln::InvalidOperationError(Object().Path() + " has no rectangle.");
        Add(values.Subscribe([&transform](Kiln::Vector2 value) {
            // SetAnchors takes both corners, so the other one is read first and written back.
            auto anchors = transform.Anchors();
            anchors.*Corner = value;
            transform.SetAnchors(anchors);
        }));
    }
};
class RxUiAnchorMin : public AnchorBinder<&Kiln::Anchoring::min> {};
const Kiln::Listed<RxUiAnchorMin> anchorMin;
class RxUiAnchorMax : public AnchorBinder<&Kiln::Anchoring::max> {};
const Kiln::Listed<RxUiAnchorMax> anchorMax;

} // namespace

} // namespace Quorvel
