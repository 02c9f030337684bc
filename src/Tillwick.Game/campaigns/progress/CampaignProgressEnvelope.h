#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

namespace Quorvel::Tillwick {

// One campaign's entry in the save: a small header, and the record, which only the codec of its type can
// read. The record is decoded when its owner asks for it; until then the entry stays as it was read. An entry
// that can't be read is a tombstone: it is kept, so that its campaign doesn't begin again.
class CampaignProgressEnvelope {
public:
    struct Header {
        std::string FrameworkId;
        Kiln::DateTime CreatedUtc;
        Kiln::DateTime StartUtc;
        Kiln::DateTime EndUtc;
    };
    using Pointer = std::shared_ptr<CampaignProgressEnvelope>;

    static Pointer Loaded(std::string id, Header header, bool terminal, Kiln::Json raw);
    static Pointer LoadedTombstone(std::string id, Header header, Kiln::Json raw, std::string reason);
    static Pointer LoadedRetired(std::string id, Header header, Kiln::Json raw, const std::string& reason);
    // An entry whose record was dropped. It only keeps the campaign's id taken.
    static Pointer Retired(std::string id, Header header, const std::string& reason);
    // An entry without a type, which nothing can use.
    static Pointer Headerless(std::string id, Kiln::Json raw);
    static Pointer CreateDecoded(std::shared_ptr<CampaignProgress> record, ICampaignProgressCodec& codec,
                                 Kiln::DateTime now);

    static std::string RetiredReason(const std::string& reason);

    bool IsTombstone() const { return TombstoneReason.has_value(); }
    bool IsTerminal() const;

    void Attach(std::shared_ptr<CampaignProgress> record, ICampaignProgressCodec& codec);
    void Tombstone(std::string reason);
    void RememberLastGoodEncode(Kiln::Json json) { Raw = std::move(json); }

    std::string CampaignId;
    std::string FrameworkId;
    Kiln::DateTime CreatedUtc;
    Kiln::DateTime StartUtc;
    Kiln::DateTime EndUtc;
    std::optional<Kiln::Json> Raw; // as last read or written
    std::shared_ptr<CampaignProgress> Decoded;
    std::optional<std::string> TombstoneReason;
    bool IsRetired = false;
    ICampaignProgressCodec* Codec = nullptr;

private:
    static Pointer Make(std::string id, Header header, std::optional<Kiln::Json> raw);

    bool _loadedTerminal = false;
};

} // namespace Quorvel::Tillwick
