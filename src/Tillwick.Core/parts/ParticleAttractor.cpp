#include "Kiln/canvas/Particles.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel {

namespace {

// Bends the paths of particles so that they end at an object.
class ParticleAttractor : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ParticleAttractor>(info)
            .Field("Source", &ParticleAttractor::Source)
            .Field("Target", &ParticleAttractor::Target)
            .Field("ForceOverTime", &ParticleAttractor::ForceOverTime);
    }
    void OnStart() override {
        Source->Bend = [source = &Source->Object(), target = Target,
                        force = ForceOverTime](Kiln::Vector2 place, float share) {
            if (!target) return place;
            const auto end = source->transform.ToLocal(target->transform.Position()).XY();
            return Mix(place, end, std::clamp(force.At(share), 0.0F, 1.0F));
        };
    }

    Kiln::Ref<Kiln::Particles> Source;
    Kiln::Ref<Kiln::SceneObject> Target;
    Kiln::Curve ForceOverTime; // share of the way to the target, by share of the particle's life
};
const Kiln::Listed<ParticleAttractor> listed;

} // namespace

} // namespace Quorvel
