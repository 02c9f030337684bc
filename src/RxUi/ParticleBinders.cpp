#include "Kiln/canvas/Particles.h"
#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"

// Binders that emit particles.
namespace Quorvel {

namespace {

// Emits as many particles at once as the value says.
class RxUiParticleEmitter : public RxUiBaseComponent<IObservableIntReference> {
    void Bind(const Kiln::Stream<int>& values) override {
        auto& particles = Need<Kiln::Particles>();
        Add(values.Subscribe([&particles](int count) { particles.Burst(count); }));
    }
};
const Kiln::Listed<RxUiParticleEmitter> emitter;

// Starts emitting on true if PlayOnTrue is set, and stops on false if StopOnFalse is. Particles in the air
// fly on.
class RxUiParticleTrigger : public RxUiBaseComponent<IObservableBoolReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiParticleTrigger>(info)
            .Base<RxUiBaseComponent>()
            .Field("PlayOnTrue", &RxUiParticleTrigger::PlayOnTrue)
            .Field("StopOnFalse", &RxUiParticleTrigger::StopOnFalse)
            .Field("Rate", &RxUiParticleTrigger::Rate);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        auto& particles = Need<Kiln::Particles>();
        Add(values.Subscribe([this, &particles](bool value) {
            if (value && PlayOnTrue) particles.SetRate(Rate);
            if (!value && StopOnFalse) particles.SetRate(0);
        }));
    }

    bool PlayOnTrue = false;
    bool StopOnFalse = false;
    float Rate = 10; // particles per second
};
const Kiln::Listed<RxUiParticleTrigger> trigger;

} // namespace

} // namespace Quorvel
