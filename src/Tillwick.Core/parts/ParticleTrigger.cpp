#include "Kiln/canvas/Particles.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Raises an event for each particle of its object that has ended.
class ParticleTrigger : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ParticleTrigger>(info).Field("OnParticleTriggerEvent",
                                                 &ParticleTrigger::OnParticleTriggerEvent);
    }
    void OnStart() override {
        Add(Get<Kiln::Particles>()->Ended().Subscribe([this](int count) {
            for (int i = 0; i < count; ++i)
                OnParticleTriggerEvent.Raise();
        }));
    }

    Kiln::Event<> OnParticleTriggerEvent;
};
const Kiln::Listed<ParticleTrigger> listed;

} // namespace

} // namespace Quorvel
