#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/player/AdHistory.h"
#include "Tillwick.Core/player/PurchaseRecord.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel {

// The part of the save that has nothing to do with farming: who the player is, when they played, and their
// settings. The services that own each concern change the fields directly. All times are ticks of the game
// clock.
class BaseData {
public:
    enum class ReviewStates { Pending, Reviewed, NeedsImprovement };

    // Creates the data of a new player.
    explicit BaseData(std::int64_t nowTicks);
    virtual ~BaseData() = default;
    BaseData(const BaseData&) = delete;
    BaseData& operator=(const BaseData&) = delete;

    std::string playerId; // made on this device, until an account's id replaces it
    std::string originatorId;
    std::int64_t dataVersion = 0;     // version of the loaded save; saving writes the newest
    std::int32_t AcceptedVersion = 0; // of the terms of service
    std::string Language;             // empty until the player picks one

    Kiln::Property<std::int64_t> LastSaved{0};
    std::string LastSavedBy; // reason of the last save
    // Time and reason of the last save before the game started or came back. Not saved.
    std::int64_t LeftAt = 0;
    std::string LeftBy;
    Kiln::Property<std::int64_t> LastSessionStart{0};
    std::int64_t InstallTime = 0;
    Kiln::Property<std::int64_t> SumOfPreviousSessionTimes{0};
    Kiln::Property<std::int32_t> DaysRetained{-1};
    Kiln::Property<std::int32_t> SessionNumber{-1};
    std::int64_t MinutesInGame = 0; // in all sessions before this one
    // Includes this session.
    std::int64_t MinutesPlayed(std::int64_t nowTicks) const {
        return MinutesInGame + (nowTicks - LastSessionStart.Value()) / Kiln::ticksPerMinute;
    }

    AdHistory::Collection AdsWatched;
    std::int32_t AdsInLifetime = 0;
    std::int32_t AdsInSession = 0;

    Kiln::Property<bool> SoundsOn{true};
    Kiln::Property<bool> MusicOn{true};

    Kiln::Property<std::int32_t> PurchasesMade{0};
    std::int32_t TotalSpent = 0;
    std::int64_t LastPurchaseTicks = 0;
    std::vector<PurchaseRecord> PurchaseHistory;
    std::vector<std::string> ProcessedTransactionIds; // the latest ones, so that no purchase counts twice

    Kiln::Property<ReviewStates> ReviewState{ReviewStates::Pending};
    std::string LastVersionReviewed = "0";
    Kiln::Property<bool> HasReviewed{false};
    Kiln::Property<bool> NotificationDecision{false};

    std::string DeviceName;
    Kiln::Property<std::string> FBId;
    std::int64_t OriginatorLastSaveCloud = 0;
    std::int64_t SaveFileVersion = 0; // version of the loaded save; saving writes the newest
    bool InUtcTime = true; // whether times are on the server-corrected clock, unlike in older saves

    // Whether the player must choose between this progress and a different one in the cloud. Not saved.
    Kiln::Property<bool> CloudSyncConflict{false};
};

} // namespace Quorvel
