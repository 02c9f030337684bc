/*
 * Sorts the SDK's special events by what they mean for the session, logs them and passes them on.
 * AuthenticatedLoginState listens to the lost sessions and logs in again.
 */
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void KestrunSessionEvents::HandleSpecialEvent(Kestrun::SpecialEventType event) const {
    using enum Kestrun::SpecialEventType;
    const std::string name = Kiln::EnumText(event);
    // Any event other than these two counts as a lost session, including kinds that are added
    // later.
    const bool isLost = event != DiskFull && event != SessionExtended;
    if (event == AccountDeleted)
        Debug::LogErrorFormat("{0} Account deleted on server", Consts::TagKestrun);
    else if (isLost)
        Debug::LogWarningFormat("{0} Session event: {1}", Consts::TagKestrun, name);
    else
        Debug::LogFormat("{0} Special event: {1}", Consts::TagKestrun, name);
    if (isLost) _sessionLost.Publish(true);
    // DiskFull thus reaches neither stream, AccountDeleted only the first, SessionExtended only
    // this one, and the others both.
    if (event != DiskFull && event != AccountDeleted) _sessionEvents.Publish(name);
}

} // namespace Quorvel::Tillwick
