#include "Kiln/base/Error.h"

#include "Kiln/base/TypeName.h"

namespace Kiln {

namespace {

// Calls the function with the exception. Returns "unknown error" if it isn't a std::exception.
template <class F> std::string WithError(const std::exception_ptr& error, F function) {
    if (!error) return "";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        return function(e);
    } catch (...) {
        return "unknown error";
    }
}

} // namespace

std::string ErrorTypeName(const std::exception& error) { return ShortTypeName(typeid(error)); }

std::string ErrorTypeName(const std::exception_ptr& error) {
    return WithError(error, [](const std::exception& e) { return ErrorTypeName(e); });
}

std::string ErrorMessage(const std::exception_ptr& error) {
    return WithError(error, [](const std::exception& e) { return std::string(e.what()); });
}

std::string ErrorText(const std::exception& error) {
    std::string text = ErrorTypeName(error) + ": " + error.what();
    const auto* ours = dynamic_cast<const Error*>(&error);
    if (ours && ours->Cause()) text += " ---> " + ErrorText(ours->Cause());
    return text;
}

std::string ErrorText(const std::exception_ptr& error) {
    return WithError(error, [](const std::exception& e) { return ErrorText(e); });
}

} // namespace Kiln
