/*
 * Counts a pretend ad down second by second and reports whether it was watched to the end.
 */
#include "Tillwick.Max/TestAd.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TestAd> listed;

void TestAd::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TestAd>(info)
        .Member("SecondsLeft", &TestAd::SecondsLeft)
        .Member("Pays", &TestAd::Pays)
        .Member("CanClose", &TestAd::CanClose)
        .Operation("Close", &TestAd::Close);
}

void TestAd::OnStart() {
    CanClose.Set(MayCloseAtOnce);
    // With the default of 5, Take ends the ticks together with the countdown: the fifth takes
    // SecondsLeft from 1 to 0, allows closing and sends Watched.
    Add(Kiln::Interval(1).Take(SecondsLeft.Value()).Subscribe([this](std::int64_t) {
        SecondsLeft.Set(SecondsLeft.Value() - 1);
        if (SecondsLeft.Value() > 0) return;
        CanClose.Set(true);
        Watched.Publish(true);
    }));
}

void TestAd::Close() {
    if (!CanClose.Value()) return;
    CanClose.Set(false); // one tap is enough
    // Sends false if MayCloseAtOnce let the card close early, for example with 2 seconds left.
    Closed.Publish(SecondsLeft.Value() == 0);
    Object().Destroy();
}

} // namespace Quorvel::Tillwick
