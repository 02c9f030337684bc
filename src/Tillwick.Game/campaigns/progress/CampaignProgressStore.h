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

// What offers keep of the campaigns that the player has met: one record each, in the save. Whoever holds a
// record changes it in place and saves.
//
// A campaign has one record. Its id stays taken when the record is retired, and when it can't be read, until
// its offer removes it.
class CampaignProgressStore {
public:
    static constexpr const char* LogTag = "[CampaignProgress]";

    CampaignProgressStore(PlayerData& player, const ITimeService& time,
                          const std::vector<ICampaignProgressCodec*>& codecs);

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
    // Forgets an entry, whatever it is. Answers whether there was one.
    bool Remove(const std::string& campaignId) { return _entries.Remove(campaignId); }
    // Forgets those that the test accepts, and gives their ids.
    std::vector<std::string> PruneWhere(const std::function<bool(const CampaignProgressEnvelope&)>& test);

    // An entry that can't be read is an error only once in a run of the game, however many farms find it.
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

    const CampaignProgressJson::Envelopes& _entries;
    const ITimeService& _time;
    const std::vector<ICampaignProgressCodec*>& _codecs;
};

} // namespace Quorvel::Tillwick
