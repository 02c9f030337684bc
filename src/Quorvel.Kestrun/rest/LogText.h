#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

// Prepares bodies for logs and errors: hides tokens, private ids and email addresses, and cuts long texts.
namespace Quorvel::Kestrun::LogText {

inline constexpr std::string_view Hidden = "***";

std::string Of(const Kiln::Json& body);
// The body may be any text that a server sends.
std::string OfBody(std::string_view body);

// Shows only whether there is an id.
std::string OfId(std::string_view id);

} // namespace Quorvel::Kestrun::LogText
