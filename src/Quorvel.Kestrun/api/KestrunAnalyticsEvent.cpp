/*
 * Fixes the JSON keys that stand for the members of an analytics event.
 */
#include "Quorvel.Kestrun/api/KestrunAnalyticsEvent.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

const Kiln::JsonTable<KestrunAnalyticsEvent>& KestrunAnalyticsEvent::JsonFields() {
    // Built once, at the first call, and then shared, so the returned reference stays valid. Some
    // keys end in a capital ID where the members end in Id. A member can be renamed freely, while
    // a new key changes the JSON.
    static const auto table = Kiln::JsonTable<KestrunAnalyticsEvent>()
                                  .Field("sessionID", &KestrunAnalyticsEvent::SessionId)
                                  .Field("deviceID", &KestrunAnalyticsEvent::DeviceId)
                                  .Field("platform", &KestrunAnalyticsEvent::Platform)
                                  .Field("environment", &KestrunAnalyticsEvent::Environment)
                                  .Field("type", &KestrunAnalyticsEvent::Type)
                                  .Field("playerID", &KestrunAnalyticsEvent::PlayerId)
                                  .Field("isTestUser", &KestrunAnalyticsEvent::IsTestUser)
                                  .Field("message", &KestrunAnalyticsEvent::Message);
    return table;
}

} // namespace Quorvel::Kestrun
