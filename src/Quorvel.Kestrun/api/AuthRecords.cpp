#include "Quorvel.Kestrun/api/AuthRecords.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<RegisterResponse>& RegisterResponse::JsonFields() {
    static const auto table = JsonTable<RegisterResponse>()
                                  .Field("PID", &RegisterResponse::Pid)
                                  .Field("PublicPID", &RegisterResponse::PublicPid)
                                  .Field("Message", &RegisterResponse::Message);
    return table;
}

const JsonTable<CloudLoginLink>& CloudLoginLink::JsonFields() {
    static const auto table = JsonTable<CloudLoginLink>()
                                  .Field("platform", &CloudLoginLink::Platform)
                                  .Field("id", &CloudLoginLink::Id);
    return table;
}

const JsonTable<LoginPlayerInfo>& LoginPlayerInfo::JsonFields() {
    static const auto table = JsonTable<LoginPlayerInfo>()
                                  .Field("cmpRequired", &LoginPlayerInfo::CmpRequired)
                                  .Field("linkedCloudLogins", &LoginPlayerInfo::CloudLogins)
                                  .Field("hasMultipleDevices", &LoginPlayerInfo::HasMultipleDevices);
    return table;
}

const JsonTable<LoginResponse>& LoginResponse::JsonFields() {
    static const auto table = JsonTable<LoginResponse>()
                                  .Field("publicPID", &LoginResponse::PublicPid)
                                  .Field("expiration", &LoginResponse::Expiration)
                                  .Field("jwt", &LoginResponse::Token)
                                  .Field("info", &LoginResponse::Info);
    return table;
}

const JsonTable<LoginCorvanePlayResponse>& LoginCorvanePlayResponse::JsonFields() {
    static const auto table = JsonTable<LoginCorvanePlayResponse>()
                                  .Field("playerId", &LoginCorvanePlayResponse::PlayerId)
                                  .Field("publicPID", &LoginCorvanePlayResponse::PublicPlayerId)
                                  .Field("expiration", &LoginCorvanePlayResponse::Expiration)
                                  .Field("jwt", &LoginCorvanePlayResponse::Token)
                                  .Field("newlyCreated", &LoginCorvanePlayResponse::NewlyCreated)
                                  .Field("info", &LoginCorvanePlayResponse::Info);
    return table;
}

} // namespace Quorvel::Kestrun
