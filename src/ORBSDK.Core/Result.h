#pragma once

#include <optional>
#include <string>
#include <utility>

namespace Quorvel {

// The outcome of something that often fails: callers check IsSuccess instead of catching errors. A Result
// made without arguments is a failure.
template <class T = void> struct Result {
    bool IsSuccess = false;
    std::optional<std::string> FailReason;
    T ResultData{}; // a failure may carry data too

    static Result Success(T data) { return {true, std::nullopt, std::move(data)}; }
    static Result Fail() { return {}; }
    static Result Fail(T data, std::optional<std::string> reason) {
        return {false, std::move(reason), std::move(data)};
    }
};

// A result without data, written Result<>.
template <> struct Result<void> {
    bool IsSuccess = false;
    std::optional<std::string> FailReason;

    static Result Success() { return {true, std::nullopt}; }
    static Result Fail(std::optional<std::string> reason) { return {false, std::move(reason)}; }
};

} // namespace Quorvel
