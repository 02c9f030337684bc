#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgressJson.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel {
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class PlayerData;

// The saved records of offers, one for each campaign that the player has met. Offers change a record in
// place, then save.
//
// A campaign's id stays taken when its record is retired or can't be read, until the entry is removed.
class CampaignProgressStore {
public:
    static constexpr const char* LogTag = "[CampaignProgress]";

    CampaignProgressStore(PlayerData& player, const ITimeService& time,
                          const std::vector<ICampaignProgressCodec*>& codecs);

    // All entries by campaign id, including those that can't be read.
    const CampaignProgressJson::Envelopes& Entries() const { return _entries; }
    bool Contains(const std::string& campaignId) const { return _entries.Find(campaignId); }

    // The campaign's record, or null if it is missing, unusable or of another type.
    template <class T> std::shared_ptr<T> TryGet(const std::string& campaignId) {
        return std::dynamic_pointer_cast<T>(TryDecode(campaignId));
    }
    // All usable records of the campaigns of one type.
    template <class T> std::vector<std::shared_ptr<T>> All(const std::string& frameworkId) {
        std::vector<std::shared_ptr<T>> records;
        for (const auto& [id, envelope] : _entries)
            if (envelope->FrameworkId == frameworkId)
                if (auto record = TryGet<T>(id)) records.push_back(std::move(record));
        return records;
    }

    // Adds a record. Raises an error if its id is taken or can't be saved.
    void Upsert(std::shared_ptr<CampaignProgress> record);
    // Drops a record, but its id stays taken. Returns false if there was no record to drop.
    bool Retire(const std::string& campaignId, const std::string& reason);
    // Removes an entry of any kind. Returns whether there was one.
    bool Remove(const std::string& campaignId) { return _entries.Remove(campaignId); }
    // Removes the entries that pass the test. Returns their ids.
    std::vector<std::string> PruneWhere(const std::function<bool(const CampaignProgressEnvelope&)>& test);

    // Returns whether this unreadable entry is reported for the first time in this run of the game.
    static bool TryMarkTombstoneReported(const std::string& campaignId);
    static void ForgetReportedTombstones();

private:
    void CheckCodecs() const;
    void DropEnvelopesWithoutFrameworkId();
    void ReportLoadedTombstones() const;
    std::shared_ptr<CampaignProgress> TryDecode(const std::string& campaignId);
    static void Decode(CampaignProgressEnvelope& envelope, ICampaignProgressCodec& codec);
    static void Tombstone(CampaignProgressEnvelope& envelope, const std::string& reason);
    ICampaignProgressCodec* FindCodec(const std::string& frameworkId) const;

    CampaignProgressJson::Envelopes& _entries;
    const ITimeService& _time;
    const std::vector<ICampaignProgressCodec*>& _codecs;
};

} // namespace Quorvel::Tillwick
