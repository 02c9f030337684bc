#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Audio/DynamicClip.h"

namespace Quorvel {

namespace {

// A sound that plays only sometimes, at random.
class DynamicClipWithOdds : public DynamicClip {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<DynamicClipWithOdds>(info).Base<DynamicClip>().Field("odds", &DynamicClipWithOdds::odds);
    }
    void Play() override {
        if (Kiln::Random::Shared().NextDouble() < odds) DynamicClip::Play();
    }

private:
    float odds = 1; // from 0 to 1
};

const Kiln::Listed<DynamicClipWithOdds> listed;

} // namespace

} // namespace Quorvel
