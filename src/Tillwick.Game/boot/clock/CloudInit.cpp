/*
 * Asks for the server's time once at the start, passes a successful answer to the time service and
 * then reports the end in each case. Init must run before OnStart, as both pointers are null until
 * then.
 */
#include "Tillwick.Game/boot/clock/CloudInit.h"

#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CloudInit> listed;

void CloudInit::Init(IServerTimeFetcher& serverTime, UnbiasedTimeService& timeService) {
    _serverTime = &serverTime;
    _timeService = &timeService;
}

void CloudInit::OnCreated() { Object().KeepAcrossScenes(); }

void CloudInit::OnStart() {
    Add(_serverTime->Fetch().First().Subscribe(
        [this](const ServerTimeResult& result) {
            // Other results leave the clock as it is, and the completion below still reports the
            // end.
            if (result.Kind == ServerTimeResultKind::Success)
                _timeService->SyncFromServerTime(result.ServerTicks);
        },
        [this](const std::exception_ptr& error) {
            Debug::LogException(error);
            Resolve();
        },
        [this] { Resolve(); }));
}

void CloudInit::Resolve() const {
    cloudSyncResolved.Publish(70);
    cloudSyncResolved.Complete();
}

} // namespace Quorvel::Tillwick
