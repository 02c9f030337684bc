#pragma once

#include "Tillwick.Game/campaigns/lifecycle/ICampaignDestroyGate.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A type of campaigns with their own look: a skin, which is the bundle with their popups, and usually an
// icon. Their content is a PopupCampaignContent, and CampaignDefaultSkinConfig has a row for the type.
struct CampaignTypeRegistration {
    std::string FrameworkId;
    // The menus in the bundle. Each is a template with the name of its MenuId.
    std::vector<MenuId> Popups;
    // Null if the campaigns have nothing to finish when they end.
    const ICampaignDestroyGate* DestroyGate = nullptr;
};

} // namespace Quorvel::Tillwick
