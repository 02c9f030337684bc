/*
 * Turns a member that JSONConverter::Get couldn't use into a log line, and passes it to Debuggable
 * together with the record it came from. Choosing the default stays with Get, which does it after
 * these functions return.
 */
#include "Tillwick.Core/data/JSONConverter.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debuggable.h"

#include <fmt/format.h>

namespace Quorvel {

using Kiln::Json;

std::string_view JSONConverter::TypeName(Json::Kind kind) {
    // The kind's number is the index, so the names must stay in the order of Json::Kind. A new
    // kind needs a name at its own place.
    constexpr std::string_view names[] = {"NULL",   "BOOL",  "NUMBER", "NUMBER",
                                          "STRING", "ARRAY", "OBJECT", "BAKED"};
    return names[static_cast<std::size_t>(kind)];
}

void JSONConverter::WriteTypeLine(const Json& json, std::string_view name, const Json& field,
                                  Json::Kind expected) {
    Debuggable::debug(json,
                      fmt::format("Tried to get field '{}':\"{}\"  as {}, but it is incompatible ({}). "
                                  "Returning default value.",
                                  name, field.PrintSave(), TypeName(expected), TypeName(field.GetKind())));
}

void JSONConverter::WriteErrorLine(const Json& json, std::string_view name, const Json* field,
                                   const std::exception_ptr& error) {
    // There is no field if the lookup itself raised the error, or if the member was missing and
    // its default raised it. The value is then logged as an empty text.
    Debuggable::debug(json,
                      fmt::format("Exception during converting '{}':\"{}\" e:  {}. Returning default value.",
                                  name, field ? field->PrintSave() : "", Kiln::ErrorMessage(error)));
}

} // namespace Quorvel
