/*
 * Starts the analytics partner and reduces its status to true or false. StartUp lets the partner
 * race a timer and passes the first answer to TakeStatus, which connects the game's log to the
 * crash reports if the partner works.
 */
#include "Tillwick.Analytics/FirebaseAppInitialisationService.h"

#include "Tillwick.Analytics/ICrashlyticsAdapter.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

Kiln::Stream<bool> FirebaseAppInitialisationService::StartUp() {
    const auto enough = Kiln::Timer(5).Map([](std::int64_t) { return std::string("TimedOut"); });
    // First ignores whatever comes later: if the partner answers after six seconds, the result
    // stays false and the log isn't connected.
    return Kiln::Merge<std::string>(_analytics.Start(), enough)
        .First()
        .Map([this](const std::string& status) { return TakeStatus(status); });
}

bool FirebaseAppInitialisationService::TakeStatus(const std::string& status) {
    if (status != "Available") {
        Debug::LogWarningFormat("[FirebaseAppInitialisationService]: Firebase dependencies could not be "
                                "verified (possibly offline, status: {0}). Proceeding anyway.",
                                status);
        return false;
    }
    Debug::CrashlyticsLogger = [this](const std::string& line) { _crashes.Log(line); };
    _analytics.SetAnalyticsCollectionEnabled(false); // until the player's consents are known
    return true;
}

// The logger captures this service, so it has to be removed before the service is destroyed.
void FirebaseAppInitialisationService::Dispose() { Debug::CrashlyticsLogger = nullptr; }

} // namespace Quorvel::Tillwick
