/*
 * Adapts a record type T to the codec interface by converting it to and from JSON through Kiln. T
 * must derive from CampaignProgress and have a default constructor, which FrameworkId() uses to
 * ask a temporary record for its type.
 */
#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

namespace Quorvel::Tillwick {

// The codec of records that are saved as their JsonFields() say. Include this in source files only.
template <class T> class CampaignProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override { return T().FrameworkId(); }

    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override {
        if (!payload) throw Kiln::FormatError("There is no payload.");
        const auto record = std::make_shared<T>(Kiln::FromJson<T>(*payload));
        // The id and dates come from the entry, and replace whatever the payload may have set.
        record->CampaignId = campaignId;
        record->StartUtc = startUtc;
        record->EndUtc = endUtc;
        return record;
    }

    Kiln::Json ToJSON(const CampaignProgress& progress) override {
        // A record of another type raises std::bad_cast here, so it is never written as a T.
        return Kiln::ToJson(dynamic_cast<const T&>(progress));
    }
};

} // namespace Quorvel::Tillwick
