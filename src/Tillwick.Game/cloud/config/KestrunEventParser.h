#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"

// Makes campaigns of the events that the backend sends.
namespace Quorvel::Tillwick::KestrunEventParser {

// Raises a ConfigParsingException for an event that can't be used.
Campaign::Pointer ParseCampaign(const Kestrun::EventData& event, const ICampaignFactory& factory);

} // namespace Quorvel::Tillwick::KestrunEventParser
