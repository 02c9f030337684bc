#include "Tillwick.Core/data/JSONConverter.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debuggable.h"

#include <fmt/format.h>

namespace Quorvel {

using Kiln::JSONObject;

void JSONConverter::WriteTypeLine(const JSONObject& json, std::string_view name, const JSONObject& field,
                                  JSONObject::Type expectedType) {
    Debuggable::debug(json, fmt::format("Tried to get field '{}':\"{}\"  as {}, but it is incompatible ({}). "
                                        "Returning default value.",
                                        name, field.Print(), JSONObject::TypeName(expectedType),
                                        JSONObject::TypeName(field.GetType())));
}

void JSONConverter::WriteErrorLine(const JSONObject& json, std::string_view name, const JSONObject* field,
                                   const std::exception_ptr& error) {
    Debuggable::debug(json,
                      fmt::format("Exception during converting '{}':\"{}\" e:  {}. Returning default value.",
                                  name, field ? field->Print() : "", Kiln::ErrorMessage(error)));
}

} // namespace Quorvel
