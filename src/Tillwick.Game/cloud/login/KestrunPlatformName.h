#pragma once

#include <string_view>

// What the backend calls the platform of the game.
namespace Quorvel::Tillwick::KestrunPlatformName {

inline constexpr std::string_view Current = "Android";

} // namespace Quorvel::Tillwick::KestrunPlatformName
