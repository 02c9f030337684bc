#pragma once

#include "Kiln/base/Error.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Quorvel.Kestrun/rest/LogText.h"

#include <string>

namespace Quorvel::Kestrun {

// An error response, or a missing response, which has the status 0, or 408 after a timeout.
class KestrunApiException : public Kiln::Error {
public:
    KestrunApiException(int statusCode, std::string body)
        : Error("(" + HttpStatus::Name(statusCode) + "): " + LogText::OfBody(body)), StatusCode(statusCode),
          Body(std::move(body)) {}

    int StatusCode;
    std::string Body;
};

} // namespace Quorvel::Kestrun
