#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class ICrashlyticsAdapter;
class IFirebaseAnalyticsAdapter;

// Starts the analytics partner. From then on, the game's log also goes to the crash reports.
class FirebaseAppInitialisationService : public Kiln::IDisposable {
public:
    FirebaseAppInitialisationService(IFirebaseAnalyticsAdapter& analytics, ICrashlyticsAdapter& crashes)
        : _analytics(analytics), _crashes(crashes) {}
    void Dispose() override;

    // Sends whether the partner works. After five seconds without a response, sends false.
    Kiln::Stream<bool> StartUp();

private:
    bool TakeStatus(const std::string& status);

    IFirebaseAnalyticsAdapter& _analytics;
    ICrashlyticsAdapter& _crashes;
};

} // namespace Quorvel::Tillwick
