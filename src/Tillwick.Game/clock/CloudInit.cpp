#include "Kiln/objects/Class.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"

namespace Quorvel::Tillwick {

namespace {

// Asks for the server's time as soon as the game is there: by the time that the start needs it, it mostly
// knows. It ends with the first scene, as a farm's clock must not jump.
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
