#pragma once

#include "Kiln/base/Error.h"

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

} // namespace Quorvel
