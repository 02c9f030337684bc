#pragma once

#include "ORBSDK.ContentManagement/bundles/BundlePrioritySettings.h"

namespace Quorvel::Tillwick {

// Reads which bundles of content are loaded when the game starts.
struct BundlePriorityParser {
    static constexpr const char* SETTINGS_FILE = "CampaignContent/BundlePrioritySettings";

    static BundlePrioritySettings ParseSettings();
};

} // namespace Quorvel::Tillwick
