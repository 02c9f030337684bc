/*
 * Checks an event's data and times before the factory builds the campaign from it, and turns
 * whatever the factory throws into a ConfigParsingException.
 */
#include "Tillwick.Game/cloud/config/KestrunEventParser.h"

namespace Quorvel::Tillwick {

Campaign::Pointer KestrunEventParser::ParseCampaign(const Kestrun::EventData& event,
                                                    const ICampaignFactory& factory) {
    if (!event.Data.Is(Kiln::Json::Kind::Object))
        throw ConfigParsingException("[RemoteConfig] Campaign data must be a JSON object.");
    // Equal times pass: StartAt 100 with EndAt 100 goes on to the factory, 101 with 100 doesn't.
    if (event.StartAt > event.EndAt)
        throw ConfigParsingException("[RemoteConfig] Campaign starts after its end time.");
    try {
        return factory.ParseCampaign(event);
    } catch (...) {
        // The factory's exception goes along as the cause, whatever its type.
        throw ConfigParsingException("[RemoteConfig] Failed to parse campaign '" + event.CampaignId +
                                         "' for framework '" + event.Type + "'.",
                                     std::current_exception());
    }
}

} // namespace Quorvel::Tillwick
