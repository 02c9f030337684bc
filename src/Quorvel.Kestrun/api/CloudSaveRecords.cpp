#include "Quorvel.Kestrun/api/CloudSaveRecords.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<SaveResponse>& SaveResponse::JsonFields() {
    static const auto table = JsonTable<SaveResponse>()
                                  .Field("conflict", &SaveResponse::IsConflict)
                                  .Field("forceServer", &SaveResponse::ForceServer)
                                  .Field("data", &SaveResponse::Data)
                                  .Field("timestamp", &SaveResponse::Time)
                                  .Field("saveId", &SaveResponse::SaveId);
    return table;
}

const JsonTable<LoadResponse>& LoadResponse::JsonFields() {
    static const auto table = JsonTable<LoadResponse>()
                                  .Field("data", &LoadResponse::Data)
                                  .Field("timestamp", &LoadResponse::Time)
                                  .Field("deviceId", &LoadResponse::DeviceId)
                                  .Field("forceServer", &LoadResponse::ForceServer);
    return table;
}

const JsonTable<FriendDataResponse>& FriendDataResponse::JsonFields() {
    static const auto table = JsonTable<FriendDataResponse>().Field("Data", &FriendDataResponse::Data);
    return table;
}

} // namespace Quorvel::Kestrun
