#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/data/Encryptor.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/BaseDataConverter.h"
#include "Tillwick.Game/save/ISaveLoad.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class AnalyticsService;

// Keeps the player's record in a file, and a copy of a good one that is some minutes old at most. Both are
// written whole: at any moment the last complete save is there, or the one before it.
class SaveLoad : public ISaveLoad {
public:
    static constexpr const char* SAVE_FILE = "/saveGame.idl";
    static constexpr const char* BAK_FILE = "/saveGameBak.idl";

    // Without analytics nobody hears of damaged saves.
    SaveLoad(BaseDataConverter& converter, Encryptor& encryptor, ITimeService& timeService,
             AnalyticsService* analytics);

    // Where the game keeps all files that it writes.
    static std::string GetPersistentDataPath();
    static inline bool androidUsesExternal = false;

    bool SuppressPlayerWrites() const override { return _suppressPlayerWrites; }
    void SetSuppressPlayerWrites(bool suppress) override { _suppressPlayerWrites = suppress; }
    Kiln::Stream<bool> Saving() const override { return _saving; }
    Kiln::ReadOnlyProperty<ProgressSnapshot> SavedSnapshots() const override { return _saved; }
    Kiln::Stream<bool> DiskFull() const override { return _diskFull; }
    bool IsOnDisk() const override { return _isOnDisk; }
    bool SaveRawJson(const std::string& json, const std::string& reason) override;
    Kiln::Json BaseDataToJSON(const BaseData& baseData) const override;
    std::shared_ptr<BaseData> JSONToBaseData(const Kiln::Json& json) const;

    void Save(BaseData& baseData, const std::string& reason) override {
        SaveAsOne(baseData, reason, [] {});
    }
    bool SaveAsOne(BaseData& baseData, const std::string& reason,
                   const std::function<void()>& change) override;
    bool RenewBackup() override;
    // The same as Save without a new time of saving.
    bool SaveWithPreadjustedTime(BaseData& baseData, const std::string& reason);

    // The saved record: from the file, from its copy, or a new one that is saved at once. A damaged file is
    // set aside, never written over. What the disk didn't take, or doesn't give away now, the game goes on
    // with.
    std::shared_ptr<BaseData> Load() { return Load(true); }
    // For the start of the game, which leaves the copy and the reports to the first farm. A file that can't
    // be read is not damaged: it stays, and raises an IOError.
    std::shared_ptr<BaseData> LoadQuietly() { return Load(false); }
    // Whether the copy had to take over, so that what was saved last is missing.
    bool IsFromCopy() const { return _isFromCopy; }

private:
    // A file that could not be read, with what was read of it.
    struct Failure {
        std::string name;
        std::string encrypted;
        std::string decrypted;
        std::exception_ptr error;
    };

    std::shared_ptr<BaseData> Load(bool isFirstHand);
    std::shared_ptr<BaseData> LoadFiles(bool isFirstHand);
    std::shared_ptr<BaseData> LoadLatest() const;
    std::shared_ptr<BaseData> ReadFile(const std::string& name);
    std::shared_ptr<BaseData> Decode(Failure& reading);
    std::shared_ptr<BaseData> CreateNew() const;
    void SetAsideDamaged();
    void ReportFailures();
    bool Write(std::string json);
    bool WriteFile(const std::string& name, const std::string& encrypted);

    BaseDataConverter& _converter;
    Encryptor& _encryptor;
    ITimeService& _timeService;
    AnalyticsService* _analytics;
    std::vector<Failure> _damaged;    // until something takes their place
    std::vector<Failure> _unreported; // until the player has said who may hear of them
    std::string _latest;              // the save as the game knows it
    bool _isOnDisk = true;            // the latest one
    bool _isFromCopy = false;
    bool _suppressPlayerWrites = false;
    bool _isChanging = false;        // a save would hold half of a change
    std::int64_t _backupRenewed = 0; // ticks
    Kiln::Subject<bool> _saving;
    Kiln::Property<ProgressSnapshot> _saved = Kiln::Property<ProgressSnapshot>::Unset();
    Kiln::Subject<bool> _diskFull;
};

} // namespace Quorvel::Tillwick
