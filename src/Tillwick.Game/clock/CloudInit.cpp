#include "Kiln/objects/Class.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"

namespace Quorvel::Tillwick {

namespace {

// Requests the server's time early, so that GameLoader rarely has to wait for it. The request ends with the
// first scene, because a farm's clock must not jump.
class CloudInit : public Kiln::Component {
public:
    void OnStart() override {
        Add(_serverTime->Fetch().Subscribe([this](const ServerTimeResult& result) {
            if (result.Kind == ServerTimeResultKind::Success)
                _timeService->SyncFromServerTime(result.ServerTicks);
        }));
    }

private:
    Kiln::Need<IServerTimeFetcher> _serverTime{*this};
    Kiln::Need<UnbiasedTimeService> _timeService{*this};
};

const Kiln::Listed<CloudInit> listed;

} // namespace

} // namespace Quorvel::Tillwick
