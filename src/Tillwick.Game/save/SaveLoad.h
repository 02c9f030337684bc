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

// Keeps the player's record in a file, and a backup that may be a few minutes older. Each file is replaced as
// a whole, so that a crash leaves either the new save or the one before.
class SaveLoad : public ISaveLoad {
public:
    static constexpr const char* SAVE_FILE = "/saveGame.idl";
    static constexpr const char* BAK_FILE = "/saveGameBak.idl";

    // Without analytics, damaged saves aren't reported.
    SaveLoad(BaseDataConverter& converter, Encryptor& encryptor, ITimeService& timeService,
             AnalyticsService* analytics);

    // Returns the folder for saves and other game data.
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
    // Like Save, but keeps LastSaved as it is.
    bool SaveWithPreadjustedTime(BaseData& baseData, const std::string& reason);

    // Returns the record from the file or the backup, or a new one, which is saved at once. A damaged file is
    // set aside, never overwritten. If the last save failed, or the disk can't be read now, uses the save in
    // memory.
    std::shared_ptr<BaseData> Load() { return Load(true); }
    // Like Load, but for the start of the game: the first farm's Load renews the backup and reports damaged
    // files. If the disk can't read a file, the file isn't damaged: it stays, and this raises an IOError.
    std::shared_ptr<BaseData> LoadQuietly() { return Load(false); }
    // Whether the record is from the backup, so that the latest progress is missing.
    bool IsFromBackup() const { return _isFromBackup; }

private:
    // A damaged file, and how far it could be read.
    struct Failure {
        std::string name;
        std::string encrypted;
        std::string decrypted;
        std::exception_ptr error;
    };

    std::shared_ptr<BaseData> Load(bool isForFarm);
    std::shared_ptr<BaseData> LoadFiles(bool isForFarm);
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
    std::vector<Failure> _damaged;    // damaged files that are still in place
    std::vector<Failure> _unreported; // damaged files to report once the player's consents are known
    std::string _latest;              // JSON of the latest save, written or not
    bool _isOnDisk = true;            // whether _latest is on the disk
    bool _isFromBackup = false;
    bool _suppressPlayerWrites = false;
    bool _isChanging = false;        // SaveAsOne is running a change: a save now would have half of it
    std::int64_t _backupRenewed = 0; // ticks
    Kiln::Subject<bool> _saving;
    Kiln::Property<ProgressSnapshot> _saved = Kiln::Property<ProgressSnapshot>::Unset();
    Kiln::Subject<bool> _diskFull;
};

} // namespace Quorvel::Tillwick
