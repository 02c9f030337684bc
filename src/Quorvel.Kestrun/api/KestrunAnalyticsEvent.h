#pragma once

#include "Kiln/json/Json.h"

#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

// Something that happened in the game, for the backend's statistics.
struct KestrunAnalyticsEvent {
    std::string SessionId;
    std::string DeviceId;
    std::string Platform;
    std::string Environment;
    std::string Type; // the event's name
    std::string PlayerId;
    bool IsTestUser = false;
    Kiln::Json Message; // an object with the event's details

    static const Kiln::JsonTable<KestrunAnalyticsEvent>& JsonFields();
};

} // namespace Quorvel::Kestrun
