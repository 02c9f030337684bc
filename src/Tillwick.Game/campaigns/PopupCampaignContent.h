#pragma once

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/campaigns/Campaign.h"

namespace Quorvel::Tillwick {

// The icon that a campaign asks for.
struct VisualIdConfig {
    std::string IconKey;

    static const Kiln::JsonTable<VisualIdConfig>& JsonFields();
};

// Content that is shown in a popup, with the look that the campaign asks for, if any.
struct PopupCampaignContent : CampaignContent {
    std::optional<std::string> PopupId; // key of the bundle with the popup
    std::optional<Tillwick::VisualIdConfig> VisualIdConfig;

    // The key of the requested icon, or empty.
    std::string VisualId() const { return VisualIdConfig ? VisualIdConfig->IconKey : ""; }
    // The requested keys of a bundle and an icon, or nullopt if the text can't be a key.
    std::optional<std::string> LookupPopupId() const { return ToLookupKey(PopupId); }
    std::optional<std::string> LookupVisualId() const { return ToLookupKey(VisualId()); }
    static std::optional<std::string> ToLookupKey(const std::optional<std::string>& requested);

    // Begins the JSON table of a derived type with the fields above.
    template <class T> static Kiln::JsonTable<T> PopupFields() {
        return Kiln::JsonTable<T>()
            .Optional("popup_id", &T::PopupId)
            .Optional("visual_id", &T::VisualIdConfig);
    }
};

} // namespace Quorvel::Tillwick
