#pragma once

#include <string>

namespace Quorvel::Kestrun::HttpStatus {

// The HTTP statuses that the code checks. Without a response, the status is 0, or 408 after a timeout.
inline constexpr int OK = 200;
inline constexpr int NoContent = 204;
inline constexpr int MovedPermanently = 301;
inline constexpr int Unauthorized = 401;
inline constexpr int Forbidden = 403;
inline constexpr int NotFound = 404;
inline constexpr int RequestTimeout = 408;
inline constexpr int Conflict = 409;
inline constexpr int Gone = 410;
inline constexpr int InternalServerError = 500;
inline constexpr int BadGateway = 502;
inline constexpr int ServiceUnavailable = 503;
inline constexpr int GatewayTimeout = 504;

inline constexpr bool IsSuccess(int status) { return status >= 200 && status <= 299; }

// Returns "NotFound" for 404, and the number for a status without a name.
std::string Name(int status);

} // namespace Quorvel::Kestrun::HttpStatus
