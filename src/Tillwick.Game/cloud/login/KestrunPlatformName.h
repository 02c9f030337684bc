#pragma once

#include <string_view>

// The backend's name for the platform of the game.
namespace Quorvel::Tillwick::KestrunPlatformName {

inline constexpr std::string_view Current = "Android";

} // namespace Quorvel::Tillwick::KestrunPlatformName
