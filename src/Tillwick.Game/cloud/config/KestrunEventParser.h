#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"

// Turns events from the backend into campaigns.
namespace Quorvel::Tillwick::KestrunEventParser {

// Raises a ConfigParsingException for an event that can't be used.
Campaign::Pointer ParseCampaign(const Kestrun::EventData& event, const ICampaignFactory& factory);

} // namespace Quorvel::Tillwick::KestrunEventParser
