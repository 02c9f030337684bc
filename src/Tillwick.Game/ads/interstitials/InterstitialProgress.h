#pragma once

#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressRetention.h"

#include <cstdint>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Tillwick {

// No ad comes for so long after the one that ended then.
struct InterstitialCooldown {
    std::int64_t StartUtc = 0; // ticks
    std::int32_t DurationSeconds = 0;

    double SecondsLeft(std::int64_t now) const;
    static const Kiln::JsonTable<InterstitialCooldown>& JsonFields();
};

struct InterstitialAttemptRecord {
    std::string AttemptId;
    std::string Placement; // the name of an AdPlacement
    std::int64_t CycleIndex = 0;

    static const Kiln::JsonTable<InterstitialAttemptRecord>& JsonFields();
};

// What is remembered of the ads between two parts of the game. Days are counted from the installation.
struct InterstitialState {
    std::int64_t CycleIndex = 0; // the day of the next two
    std::int32_t ImpressionsInCycle = 0;
    std::int32_t CapForCycle = 0;
    std::optional<InterstitialCooldown> Cooldown;
    std::optional<InterstitialAttemptRecord> AdOnScreen;
    std::optional<InterstitialAttemptRecord> LastAttempt;

    // Nothing allows an ad before this has been called on a later day. An earlier day changes nothing.
    void EnterCycle(std::int64_t day, std::int32_t cap);
    static const Kiln::JsonTable<InterstitialState>& JsonFields();
};

// The state as the save keeps it, with the campaign that allowed the last ad.
class InterstitialProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;
    std::string FrameworkId() const override;
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    InterstitialState State;
};

class InterstitialProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

// Another campaign mustn't let the ads of a day begin anew.
class InterstitialProgressRetention : public ICampaignProgressRetention {
public:
    std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                          Kiln::DateTime nowUtc) const override;
};

} // namespace Quorvel::Tillwick
