#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressJson.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class IConfigsSettingsManager;
class PlayerData;

// What offers keep of the campaigns that the player has met: one record each, in the save. Whoever holds a
// record changes it in place and saves.
//
// A campaign has one record ever. Its id stays taken when the record is retired, and when it can't be read.
class CampaignProgressStore : public Kiln::IInitializable {
public:
    CampaignProgressStore(PlayerData& player, const ITimeService& time, const IServerTimeSync& serverTime,
                          const IConfigsSettingsManager& settings,
                          const std::vector<ICampaignProgressCodec*>& codecs);
    // Forgets campaigns that have ended and aren't published any more.
    void Initialize() override;

    // All entries by campaign id, also those that nobody can read.
    const CampaignProgressJson::Envelopes& Entries() const { return _entries; }
    bool Contains(const std::string& campaignId) const { return _entries.Find(campaignId); }

    // The record, or null when there is none of this kind that can be used.
    template <class T> std::shared_ptr<T> TryGet(const std::string& campaignId) {
        return std::dynamic_pointer_cast<T>(TryDecode(campaignId));
    }
    // All records of a framework that can be used.
    template <class T> std::vector<std::shared_ptr<T>> All(const std::string& frameworkId) {
        std::vector<std::shared_ptr<T>> records;
        for (const auto& [id, envelope] : _entries)
            if (envelope->FrameworkId == frameworkId)
                if (auto record = TryGet<T>(id)) records.push_back(std::move(record));
        return records;
    }

    // Adds a record. Raises an error when its id is taken, or can't be saved.
    void Upsert(std::shared_ptr<CampaignProgress> record);
    // Gives a record up; its id stays taken. Answers false when there was none to give up.
    bool Retire(const std::string& campaignId, const std::string& reason);
    // Forgets those that the test accepts, and gives their ids.
    std::vector<std::string> PruneWhere(const std::function<bool(const CampaignProgressEnvelope&)>& test);

private:
    std::shared_ptr<CampaignProgress> TryDecode(const std::string& campaignId);
    static void Decode(CampaignProgressEnvelope& envelope, ICampaignProgressCodec& codec);
    static void ReportTombstone(const CampaignProgressEnvelope& envelope);
    ICampaignProgressCodec* FindCodec(const std::string& frameworkId) const;

    const CampaignProgressJson::Envelopes& _entries;
    const ITimeService& _time;
    const IServerTimeSync& _serverTime;
    const IConfigsSettingsManager& _settings;
    const std::vector<ICampaignProgressCodec*>& _codecs;
};

} // namespace Quorvel::Tillwick
