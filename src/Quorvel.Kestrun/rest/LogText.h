#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

// Bodies as logs and error texts may show them: without tokens, private ids and addresses, and cut where they
// are long.
namespace Quorvel::Kestrun::LogText {

inline constexpr std::string_view Hidden = "***";

std::string Of(const Kiln::Json& body);
// The text may be anything that a server sends.
std::string OfBody(std::string_view body);

// Tells whether there is an id, and no more.
std::string OfId(std::string_view id);

} // namespace Quorvel::Kestrun::LogText
