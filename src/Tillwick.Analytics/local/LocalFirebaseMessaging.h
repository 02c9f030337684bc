#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Analytics/IFirebaseMessagingAdapter.h"

namespace Quorvel::Tillwick {

// A simulated messaging partner. No message ever arrives.
class LocalFirebaseMessaging : public IFirebaseMessagingAdapter {
public:
    Kiln::Stream<std::string> Tokens() override {
        return Kiln::Timer(1).Map(
            [](std::int64_t) { return "local-" + Kiln::ApplicationFacts::Current().installationId; });
    }
};

} // namespace Quorvel::Tillwick
