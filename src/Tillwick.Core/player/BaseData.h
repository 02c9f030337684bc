#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/player/AdHistory.h"
#include "Tillwick.Core/player/PurchaseRecord.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel {

// What is kept of a player that has nothing to do with farming: who it is, when it played, and what it set.
// The services that own each concern change the fields in place. All times are ticks of the game clock.
class BaseData {
public:
    enum class ReviewStates { Pending, Reviewed, NeedsImprovement };

    // A new player at that time.
    explicit BaseData(std::int64_t nowTicks);
    virtual ~BaseData() = default;
    BaseData(const BaseData&) = delete;
    BaseData& operator=(const BaseData&) = delete;

    std::string playerId; // made on this device; the backend's own id takes its place after a login
    std::string originatorId;
    std::int64_t dataVersion = 0;     // as read; the newest is written
    std::int32_t AcceptedVersion = 0; // of the terms of service
    std::string Language;             // empty until the player picks one

    const Kiln::Property<std::int64_t> LastSaved{0};
    std::string LastSavedBy; // the reason of that save
    // The last save before the game was started or came back, and its reason; not saved.
    std::int64_t LeftAt = 0;
    std::string LeftBy;
    const Kiln::Property<std::int64_t> LastSessionStart{0};
    std::int64_t InstallTime = 0;
    const Kiln::Property<std::int64_t> SumOfPreviousSessionTimes{0};
    const Kiln::Property<std::int32_t> DaysRetained{-1};
    const Kiln::Property<std::int32_t> SessionNumber{-1};
    std::int64_t MinutesInGame = 0; // in all sessions before this one
    // The same with this session.
    std::int64_t MinutesPlayed(std::int64_t nowTicks) const {
        return MinutesInGame + (nowTicks - LastSessionStart.Value()) / Kiln::ticksPerMinute;
    }

    const AdHistory::Collection AdsWatched;
    std::int32_t AdsInLifetime = 0;
    std::int32_t AdsInSession = 0;

    const Kiln::Property<bool> SoundsOn{true};
    const Kiln::Property<bool> MusicOn{true};

    const Kiln::Property<std::int32_t> PurchasesMade{0};
    std::int32_t TotalSpent = 0;
    std::int64_t LastPurchaseTicks = 0;
    std::vector<PurchaseRecord> PurchaseHistory;
    std::vector<std::string> ProcessedTransactionIds; // so that no purchase counts twice

    const Kiln::Property<ReviewStates> ReviewState{ReviewStates::Pending};
    std::string LastVersionReviewed = "0";
    const Kiln::Property<bool> HasReviewed{false};
    const Kiln::Property<bool> NotificationDecision{false};

    std::string DeviceName;
    const Kiln::Property<std::string> FBId;
    std::int64_t OriginatorLastSaveCloud = 0;
    std::int64_t SaveFileVersion = 0; // as read; the newest is written
    bool InUtcTime = true; // its times are on the server-corrected clock; those of older games were not

    // The progress in the cloud differs and waits for the player's choice. Not saved.
    const Kiln::Property<bool> CloudSyncConflict{false};
};

} // namespace Quorvel
