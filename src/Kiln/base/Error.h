#pragma once

#include <exception>
#include <stdexcept>
#include <string>

namespace Kiln {

// An error with a message and, optionally, the error that caused it. Each kind below is a class of its own,
// because logs show the class's name.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message, std::exception_ptr cause = nullptr)
        : std::runtime_error(message), _cause(std::move(cause)) {}

    const std::exception_ptr& Cause() const { return _cause; }

private:
    std::exception_ptr _cause;
};

// A caller passed an invalid argument.
struct ArgumentError : Error {
    using Error::Error;
};

// A required argument is missing. The message names the parameter.
struct ArgumentNullError : ArgumentError {
    using ArgumentError::ArgumentError;
};

// A text doesn't have the expected form.
struct FormatError : Error {
    using Error::Error;
};

// A number does not fit its type.
struct OverflowError : Error {
    using Error::Error;
};

// The object's state does not allow the call, or a sequence holds no such element.
struct InvalidOperationError : Error {
    using Error::Error;
};

// A key is missing, or already there.
struct KeyError : Error {
    using Error::Error;
};

// An index lies outside its range.
struct IndexError : Error {
    using Error::Error;
};

// Something took longer than its time limit.
struct TimeoutError : Error {
    using Error::Error;
};

// A file, folder or device could not be read or written.
struct IOError : Error {
    using Error::Error;
};

// The name of the error's type without its namespace, such as "FormatError".
std::string ErrorTypeName(const std::exception& error);
std::string ErrorTypeName(const std::exception_ptr& error);

// The error's message alone.
std::string ErrorMessage(const std::exception_ptr& error);

// The type names and messages of the error and all its causes, for logs.
std::string ErrorText(const std::exception& error);
std::string ErrorText(const std::exception_ptr& error);

} // namespace Kiln
