#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

// Responses to registrations and logins.
namespace Quorvel::Kestrun {

struct RegisterResponse {
    int ResponseStatus = 0;
    std::string Pid; // the private id, which opens the account
    std::string PublicPid;
    std::string Message;

    static const Kiln::JsonTable<RegisterResponse>& JsonFields();
};

struct CloudLoginLink {
    std::string Platform;
    std::string Id;

    static const Kiln::JsonTable<CloudLoginLink>& JsonFields();
};

struct LoginPlayerInfo {
    bool CmpRequired = false;
    std::vector<CloudLoginLink> CloudLogins;
    bool HasMultipleDevices = false;

    static const Kiln::JsonTable<LoginPlayerInfo>& JsonFields();
};

struct LoginResponse {
    int ResponseStatus = 0;
    std::string PublicPid;
    std::int32_t Expiration = 0; // minutes until the token expires
    std::string Token;
    LoginPlayerInfo Info;

    static const Kiln::JsonTable<LoginResponse>& JsonFields();
};

// The response to a login through the publisher's desktop launcher.
struct LoginCorvanePlayResponse {
    int ResponseStatus = 0;
    std::string PlayerId; // the private id
    std::string PublicPlayerId;
    std::int32_t Expiration = 0; // minutes until the token expires
    std::string Token;
    bool NewlyCreated = false;
    LoginPlayerInfo Info;

    static const Kiln::JsonTable<LoginCorvanePlayResponse>& JsonFields();
};

} // namespace Quorvel::Kestrun
