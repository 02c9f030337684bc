#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"

#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

// Responses to requests about the stored save.
namespace Quorvel::Kestrun {

struct SaveResponse {
    int ResponseStatus = 0;
    bool IsConflict = false;  // the upload isn't based on the stored save
    bool ForceServer = false; // the device must load the stored save
    std::string Data;         // the stored save, if the backend sends it back
    Kiln::DateTime Time;
    std::string SaveId;

    static const Kiln::JsonTable<SaveResponse>& JsonFields();
};

struct LoadResponse {
    int ResponseStatus = 0;
    std::string Data;
    Kiln::DateTime Time;
    std::string DeviceId;
    bool ForceServer = false;

    static const Kiln::JsonTable<LoadResponse>& JsonFields();
};

struct ResolveResponse {
    int ResponseStatus = 0;
};

struct FriendDataResponse {
    int ResponseStatus = 0;
    Kiln::Json Data;

    static const Kiln::JsonTable<FriendDataResponse>& JsonFields();
};

} // namespace Quorvel::Kestrun
