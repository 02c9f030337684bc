#include "Tillwick.Core/data/JSONConverter.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debuggable.h"

#include <fmt/format.h>

namespace Quorvel {

using Kiln::JsonObject;

void JSONConverter::WriteTypeLine(const JsonObject& json, std::string_view name, const JsonObject& field,
                                  JsonObject::Type expectedType) {
    Debuggable::debug(json, fmt::format("Tried to get field '{}':\"{}\"  as {}, but it is incompatible ({}). "
                                        "Returning default value.",
                                        name, field.Print(), JsonObject::TypeName(expectedType),
                                        JsonObject::TypeName(field.GetType())));
}

void JSONConverter::WriteErrorLine(const JsonObject& json, std::string_view name, const JsonObject* field,
                                   const std::exception_ptr& error) {
    Debuggable::debug(json,
                      fmt::format("Exception during converting '{}':\"{}\" e:  {}. Returning default value.",
                                  name, field ? field->Print() : "", Kiln::ErrorMessage(error)));
}

} // namespace Quorvel
