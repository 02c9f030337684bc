#pragma once

#include "Kiln/json/JsonObject.h"

#include <exception>
#include <string_view>
#include <type_traits>

namespace Quorvel {

// Reads one member of a stored record. It never fails: what is missing or does not fit gives the default.
class JSONConverter {
public:
    // The member as convert makes it. The default is a function that is called only when it is needed; the
    // expected type NULL_ accepts every type. What is there but does not fit leaves a line in the log.
    template <class Convert, class OrDefault>
    static auto Get(const Kiln::JsonObject& json, std::string_view name, const Convert& convert,
                    const OrDefault& orDefault, Kiln::JsonObject::Type expectedType) {
        using T = std::decay_t<std::invoke_result_t<Convert, const Kiln::JsonObject&>>;
        const Kiln::JsonObject* field = nullptr;
        try {
            field = json.Find(name);
            if (!field) return T(orDefault());
            if (expectedType == Kiln::JsonObject::Type::NULL_ || field->Is(expectedType))
                return T(convert(*field));
            WriteTypeLine(json, name, *field, expectedType);
            return T(orDefault());
        } catch (...) {
            WriteErrorLine(json, name, field, std::current_exception());
        }
        return T(orDefault()); // may raise its error again, and then for good
    }

private:
    static void WriteTypeLine(const Kiln::JsonObject& json, std::string_view name,
                              const Kiln::JsonObject& field, Kiln::JsonObject::Type expectedType);
    static void WriteErrorLine(const Kiln::JsonObject& json, std::string_view name,
                               const Kiln::JsonObject* field, const std::exception_ptr& error);
};

} // namespace Quorvel
