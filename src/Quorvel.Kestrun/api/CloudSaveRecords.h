#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"

#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

// What the backend answers about stored progress.
namespace Quorvel::Kestrun {

struct SaveResponse {
    int ResponseStatus = 0;
    bool IsConflict = false;  // the stored save is not the one that the upload continues
    bool ForceServer = false; // the device must take the stored save
    std::string Data;         // the stored save, where the backend sends it back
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
