#pragma once

#include <string_view>

// The names of the events that the backend's statistics know.
namespace Quorvel::Kestrun::KestrunBeaconEventNameConstants {

inline constexpr std::string_view Login = "login";
inline constexpr std::string_view Registration = "registration";
inline constexpr std::string_view TransactionResult = "transaction_result";
inline constexpr std::string_view ProgressFinish = "progress_finish";
inline constexpr std::string_view ProductMovements = "product_movements";
inline constexpr std::string_view ProgressStart = "progress_start";
inline constexpr std::string_view PlayerAction = "player_action";

} // namespace Quorvel::Kestrun::KestrunBeaconEventNameConstants
