#pragma once

#include "Kiln/json/Json.h"

#include <exception>
#include <string_view>
#include <type_traits>

namespace Quorvel {

// Reads one member of a stored record. It never fails: what is missing or does not fit gives the default.
class JSONConverter {
public:
    // The member as convert makes it. The default is a function that is called only when it is needed. Where
    // a number is expected every number fits, whole or not, and where Null is, everything does. What is there
    // but does not fit leaves a line in the log.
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
        return T(orDefault()); // may raise its error again, and then for good
    }

    // The name in the log: "NUMBER", "STRING" and so on.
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
