#pragma once

#include "Kiln/json/Json.h"

#include <exception>
#include <string_view>
#include <type_traits>

namespace Quorvel {

// Reads one member of a stored record, or returns the default if it is missing or invalid.
class JSONConverter {
public:
    // Converts the member. Calls orDefault instead if the member is missing, or can't be used, which is
    // logged. An expected number may be whole or not, and an expected Null allows every type.
    template <class Convert, class OrDefault>
    static auto Get(const Kiln::Json& json, std::string_view name, const Convert& convert,
                    const OrDefault& orDefault, Kiln::Json::Kind expected) {
        using T = std::decay_t<std::invoke_result_t<Convert, const Kiln::Json&>>;
        const Kiln::Json* field = nullptr;
        try {
            field = json.Find(name);
            if (!field) return T(orDefault());
            if (Fits(*field, expected)) return T(convert(*field));
            WriteTypeLine(json, name, *field, expected);
            return T(orDefault());
        } catch (...) {
            WriteErrorLine(json, name, field, std::current_exception());
        }
        return T(orDefault()); // an error of the default itself reaches the caller
    }

    // Returns the type's name for the log, such as "NUMBER".
    static std::string_view TypeName(Kiln::Json::Kind kind);

private:
    static bool Fits(const Kiln::Json& field, Kiln::Json::Kind expected) {
        using Kind = Kiln::Json::Kind;
        if (expected == Kind::Integer || expected == Kind::Float) return field.IsNumber();
        return expected == Kind::Null || field.Is(expected);
    }
    static void WriteTypeLine(const Kiln::Json& json, std::string_view name, const Kiln::Json& field,
                              Kiln::Json::Kind expected);
    static void WriteErrorLine(const Kiln::Json& json, std::string_view name, const Kiln::Json* field,
                               const std::exception_ptr& error);
};

} // namespace Quorvel
