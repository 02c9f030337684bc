#pragma once

#include "Tillwick.Game/campaigns/lifecycle/ICampaignDestroyGate.h"
#include "Tillwick.Game/ui/menus/Menu.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A type of campaigns that come with a look of their own: a bundle with their popups, and an icon. The
// content of its campaigns is a PopupCampaignContent, and CampaignDefaultSkinConfig has a row for it.
struct CampaignTypeRegistration {
    std::string FrameworkId;
    // The menus whose screens are in the bundle, each a template of that name.
    std::vector<MenuId> Popups;
    // Of a type whose campaigns may have something to finish; mostly null.
    const ICampaignDestroyGate* DestroyGate = nullptr;
};

} // namespace Quorvel::Tillwick
