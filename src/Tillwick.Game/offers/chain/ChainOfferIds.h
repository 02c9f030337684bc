#pragma once

// Names that the backend, the log and the saves contain. Each save records why it was written.
namespace Quorvel::Tillwick::ChainOfferIds {

inline constexpr const char* FrameworkId = "chainOffer";
inline constexpr const char* LogTag = "[ChainOffer]";

inline constexpr const char* SaveActivated = "chain_activated";
inline constexpr const char* SaveClaimStart = "chain_claim_start"; // an ad or a payment begins
inline constexpr const char* SaveClaim = "chain_claim";            // a claim has ended
inline constexpr const char* SaveOpened = "chain_opened";
inline constexpr const char* SaveReopen = "chain_reopen";
inline constexpr const char* SaveEnded = "chain_ended";
inline constexpr const char* SaveRemoved = "chain_removed";

} // namespace Quorvel::Tillwick::ChainOfferIds
