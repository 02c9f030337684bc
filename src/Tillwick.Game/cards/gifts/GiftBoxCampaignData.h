#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/cards/CardLevel.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A period in which the seasonal gift box brings pieces of one crop's card: a row of the table "gachagifts".
struct GiftBoxCampaignData {
    enum class TimeUnitType { day, week, month };

    std::string CampaignID; // crop and dates, for the log
    std::string PlotName;
    Kiln::DateTime CampaignStart;
    Kiln::DateTime CampaignEnd;
    float Cooldown = 0; // seconds from one gift to the next
    CardLevel HighestCardLevelToGive = CardLevel::Locked;
    std::string LocalizationKey; // text key of the gift's title

    static std::vector<GiftBoxCampaignData> parseCampaignData();
    // The end of a period with a length such as "weekX2".
    static Kiln::DateTime EndOf(Kiln::DateTime start, const std::string& length);
};

} // namespace Quorvel::Tillwick
