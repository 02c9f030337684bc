#pragma once

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel {

// A problem that is reported and not thrown: caught at some step, told to Debug::LogException with the caught
// error as its cause, and the game goes on.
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

// Runs what must not harm its caller: an error is reported, with this text before it. Answers whether all
// went well.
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
