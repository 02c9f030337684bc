#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"

// A binder that sizes its object.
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

} // namespace

} // namespace Quorvel
