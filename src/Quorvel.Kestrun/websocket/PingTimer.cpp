#include "Quorvel.Kestrun/websocket/PingTimer.h"

#include "Kiln/base/Format.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/LoggerService.h"

namespace Quorvel::Kestrun {

void PingTimer::Reset() {
    _scheduledTimeout = Kiln::Subscription(_scheduler.ScheduleDelayed(
        [this] {
            LoggerService::Log(Kiln::Format("Ping timeout reached ({0}s)", _timeoutSeconds));
            _onPingTimeout();
        },
        Kiln::TimeSpan::FromSeconds(_timeoutSeconds)));
}

} // namespace Quorvel::Kestrun
