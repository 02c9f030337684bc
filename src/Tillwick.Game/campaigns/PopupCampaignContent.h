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
    std::optional<std::string> PopupId; // the key of a bundle
    std::optional<Tillwick::VisualIdConfig> VisualIdConfig;

    // The icon that it asks for, or nothing.
    std::string VisualId() const { return VisualIdConfig ? VisualIdConfig->IconKey : ""; }
    // What a bundle or an icon can be looked up by: nothing for a text that can't be the key of one.
    std::optional<std::string> LookupPopupId() const { return ToLookupKey(PopupId); }
    std::optional<std::string> LookupVisualId() const { return ToLookupKey(VisualId()); }
    static std::optional<std::string> ToLookupKey(const std::optional<std::string>& requested);

    // The table of a derived content begins with these fields.
    template <class T> static Kiln::JsonTable<T> PopupFields() {
        return Kiln::JsonTable<T>()
            .Optional("popup_id", &T::PopupId)
            .Optional("visual_id", &T::VisualIdConfig);
    }
};

} // namespace Quorvel::Tillwick
