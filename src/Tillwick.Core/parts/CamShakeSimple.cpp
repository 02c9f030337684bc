#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shakes a camera up and down for a moment. Any object of the scene may call it.
class CamShakeSimple : public Kiln::Component, public Kiln::Global {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<CamShakeSimple>(info)
            .Field("shakeAmt", &CamShakeSimple::shakeAmt)
            .Field("shakeDur", &CamShakeSimple::shakeDur)
            .Field("mainCamera", &CamShakeSimple::mainCamera)
            .Field("originalCameraPosition", &CamShakeSimple::originalCameraPosition)
            .Operation("Shake", &CamShakeSimple::Shake);
    }
    void Shake() {
        _shaking = Kiln::Interval(0.01).StartWith(0).Subscribe([this](std::int64_t) { CameraShake(); });
        _end = Kiln::Timer(shakeDur).Subscribe([this](std::int64_t) { StopShaking(); });
    }

    float shakeAmt = 0.15F; // largest distance of a step; there are a hundred steps a second
    float shakeDur = 0.3F;  // in seconds
    Kiln::Ref<Kiln::SceneObject> mainCamera;
    Kiln::Vector3 originalCameraPosition;

private:
    void CameraShake() {
        const float step = Kiln::Random::ForEffects().Between(-shakeAmt, shakeAmt);
        mainCamera->transform.SetPosition(mainCamera->transform.Position() + Kiln::Vector3{0, step, 0});
    }
    void StopShaking() {
        _shaking.End();
        mainCamera->transform.SetPosition(originalCameraPosition);
    }

    Kiln::Subscription _shaking;
    Kiln::Subscription _end;
};
const Kiln::Listed<CamShakeSimple> listed;

} // namespace

} // namespace Quorvel
