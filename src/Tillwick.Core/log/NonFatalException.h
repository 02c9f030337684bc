#pragma once

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel {

// An error that is only reported, so that the game can continue: Debug::LogException gets it with the caught
// error as its cause.
struct NonFatalException : Kiln::Error {
    using Error::Error;

    // The message and, after a colon, the whole text of the cause.
    std::string ToString() const {
        return Cause() ? what() + (":" + Kiln::ErrorText(Cause())) : Kiln::ErrorText(*this);
    }
};

// Reports the error that was just caught, with this text before its message.
inline void ReportCaught(const std::string& text) {
    const auto error = std::current_exception();
    Debug::LogException(NonFatalException(text + Kiln::ErrorMessage(error), error));
}

// Runs an action whose errors must not reach the caller. Reports an error, with this text before it. Returns
// whether the action succeeded.
template <class F> bool RunReported(const std::string& text, F action) {
    try {
        action();
        return true;
    } catch (...) {
        ReportCaught(text + ": " + Kiln::ErrorTypeName(std::current_exception()) + ": ");
        return false;
    }
}

} // namespace Quorvel
