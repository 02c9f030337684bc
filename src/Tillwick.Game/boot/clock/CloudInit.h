#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/boot/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/boot/clock/UnbiasedTimeService.h"

namespace Quorvel::Tillwick {

// Sets the clock by the server's time once, and tells when that is over. It outlives its scene.
class CloudInit : public Kiln::Component {
public:
    void Init(IServerTimeFetcher& serverTime, UnbiasedTimeService& timeService);
    static constexpr auto Injection = &CloudInit::Init;

    void OnCreated() override;
    void OnStart() override;

    // The progress of the start in percent, once, whether there was an answer or not.
    const Kiln::Subject<float> cloudSyncResolved;

private:
    void Resolve() const;

    IServerTimeFetcher* _serverTime = nullptr;
    UnbiasedTimeService* _timeService = nullptr;
};

} // namespace Quorvel::Tillwick
