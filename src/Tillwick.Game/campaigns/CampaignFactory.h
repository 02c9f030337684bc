#pragma once

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/campaigns/Campaign.h"

namespace Quorvel::Tillwick {

// A campaign can't be parsed. It is left out, but all others stay.
struct ConfigParsingException : NonFatalException {
    using NonFatalException::NonFatalException;
};

// Reads the campaigns of one type.
class ICampaignFactory {
public:
    virtual ~ICampaignFactory() = default;
    virtual std::string FrameworkId() const = 0;
    // Raises an error for an event that can't be used. The fields that all events share were checked before.
    virtual Campaign::Pointer ParseCampaign(const Kestrun::EventData& event) const = 0;
};

// The factory of a campaign type whose content is a T with a table of JSON fields. Factories of types with
// more requirements derive from it and override the checks.
template <class T> class CampaignFactory : public ICampaignFactory {
public:
    explicit CampaignFactory(std::string frameworkId) : _frameworkId(std::move(frameworkId)) {}

    std::string FrameworkId() const override { return _frameworkId; }

    Campaign::Pointer ParseCampaign(const Kestrun::EventData& event) const override {
        CheckEnvelope(event);
        return std::make_shared<const Campaign>(
            Campaign{event.CampaignId, event.RecurrenceData, event.CampaignName,
                     ParseConfig(event.Data, event.ContentInstanceId), event.StartAt, event.EndAt});
    }

protected:
    virtual std::shared_ptr<const T> ParseConfig(const Kiln::Json& data,
                                                 const std::string& contentInstanceId) const {
        const auto content = std::make_shared<T>(Kiln::FromJson<T>(data));
        content->ContentInstanceId = contentInstanceId;
        CheckContent(*content);
        return content;
    }
    // Override these to refuse what this type of campaign can't use, with a ConfigParsingException.
    virtual void CheckEnvelope(const Kestrun::EventData&) const {}
    virtual void CheckContent(const T&) const {}

private:
    const std::string _frameworkId;
};

} // namespace Quorvel::Tillwick
