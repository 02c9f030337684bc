#include "Tillwick.Game/save/SaveLoad.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/save/AndroidFilePaths.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace Quorvel::Tillwick {

using Kiln::Json;
using Kiln::LogLevel;

namespace {

constexpr std::int64_t backupAge = 5 * 60 * Kiln::ticksPerSecond;
constexpr const char* checksumKey = "Checksum";
// Says that the save has a checksum. The two are at opposite ends of the save, so that no single damage
// removes both.
constexpr const char* hasChecksumKey = "HasChecksum";

// Returns the text's FNV-1a hash.
std::int64_t Checksum(const std::string& text) {
    std::uint64_t sum = 14695981039346656037U;
    for (const unsigned char c : text)
        sum = (sum ^ c) * 1099511628211U;
    return static_cast<std::int64_t>(sum);
}

void RemoveChecksum(Json& save) {
    save.Remove(checksumKey);
    save.Remove(hasChecksumKey);
}

// Checks and removes the save's checksum. Returns whether there was one, because older saves have none. One
// flipped bit on the disk changes sixteen characters, and often the save can still be parsed.
bool TakeChecksum(Json& save) {
    const auto* found = save.Find(checksumKey);
    if (!found && save.Has(hasChecksumKey)) throw Kiln::FormatError("The save has lost its checksum");
    if (!found) return false;
    const std::int64_t checksum = found->Integer();
    save.Remove(checksumKey);
    if (checksum != Checksum(save.PrintSave()))
        throw Kiln::FormatError("The save has changed since it was written");
    save.Remove(hasChecksumKey);
    return true;
}

// Returns the first characters, which show what has happened to a damaged text. The rest is private.
std::string Beginning(const std::string& text) {
    std::string beginning = text.substr(0, 100);
    std::ranges::replace_if(beginning, [](char c) { return c < ' ' || c > '~'; }, '?');
    return beginning;
}

// Raises an error if this isn't a save.
void RequirePlayer(const Json& save) {
    if (!save.Has("PlayerId")) throw Kiln::FormatError("Could not find PlayerId in save file");
}

} // namespace

SaveLoad::SaveLoad(BaseDataConverter& converter, Encryptor& encryptor, ITimeService& timeService,
                   AnalyticsService* analytics)
    : _converter(converter), _encryptor(encryptor), _timeService(timeService), _analytics(analytics) {}

std::string SaveLoad::GetPersistentDataPath() {
    return androidUsesExternal ? AndroidFilePaths::GetExternalSavePath()
                               : AndroidFilePaths::GetInternalSavePath();
}

Json SaveLoad::BaseDataToJSON(const BaseData& baseData) const {
    Json json(Json::Kind::Object);
    _converter.fillJson(json, baseData);
    return json;
}

std::shared_ptr<BaseData> SaveLoad::JSONToBaseData(const Json& json) const {
    auto baseData = _converter.Create();
    _converter.fillBaseData(json, *baseData);
    return baseData;
}

bool SaveLoad::SaveAsOne(BaseData& baseData, const std::string& reason, const std::function<void()>& change) {
    if (_suppressPlayerWrites) return false;
    if (_isChanging) {
        change(); // the outer SaveAsOne saves it
        return false;
    }
    {
        _isChanging = true;
        const Kiln::Subscription end([this] { _isChanging = false; });
        change();
        baseData.LastSaved.Set(_timeService.NowTicks());
        _saving.Publish(true);
    }
    return SaveWithPreadjustedTime(baseData, reason);
}

bool SaveLoad::SaveWithPreadjustedTime(BaseData& baseData, const std::string& reason) {
    const std::int64_t age = _timeService.NowTicks() - _backupRenewed;
    if (age < 0 || age > backupAge) RenewBackup(); // from the save that is about to be replaced
    baseData.LastSavedBy = reason;
    _latest = BaseDataToJSON(baseData).PrintSave();
    _isOnDisk = Write(_latest);
    if (!_isOnDisk) return false;
    _saved.Set({_latest, baseData.LastSaved.Value(), reason});
    return true;
}

bool SaveLoad::SaveRawJson(const std::string& json, const std::string& reason) {
    if (json.empty()) return false;
    auto save = Json::ParseSave(json);
    RequirePlayer(save);
    RemoveChecksum(save);
    save.Set("LastSavedBy", reason);
    const std::string text = save.PrintSave();
    if (!Write(text)) return false;
    _latest = text;
    _isOnDisk = true;
    return true;
}

// Adds the checksum of the whole text as the last field.
bool SaveLoad::Write(std::string json) {
    SetAsideDamaged();
    json.insert(1, std::string("\"") + hasChecksumKey + "\":true,");
    const auto checksum = std::to_string(Checksum(json));
    json.pop_back();
    json.append(",\"").append(checksumKey).append("\":").append(checksum).append("}");
    return WriteFile(SAVE_FILE, _encryptor.Encrypt(json));
}

bool SaveLoad::WriteFile(const std::string& name, const std::string& encrypted) {
    try {
        Kiln::WriteFileWhole(GetPersistentDataPath() + name, encrypted);
    } catch (const Kiln::IOError& error) {
        Kiln::WriteLog(LogLevel::Error, std::string("A save could not be written: ") + error.what());
        _diskFull.Publish(true);
        return false;
    }
    return true;
}

// Only copies a save whose checksum proves that it is undamaged.
bool SaveLoad::RenewBackup() {
    if (!_isOnDisk) return false;
    try {
        const std::string encrypted = Kiln::ReadFile(GetPersistentDataPath() + SAVE_FILE);
        auto save = Json::ParseSave(_encryptor.Decrypt(encrypted));
        if (!TakeChecksum(save) || !WriteFile(BAK_FILE, encrypted)) return false;
        _backupRenewed = _timeService.NowTicks();
        return true;
    } catch (const Kiln::Error&) {
        return false; // there is no undamaged save to copy
    }
}

std::shared_ptr<BaseData> SaveLoad::Load(bool isForFarm) {
    if (!_isOnDisk) return LoadLatest();
    try {
        return LoadFiles(isForFarm);
    } catch (const Kiln::IOError& error) {
        if (_latest.empty()) throw;
        Kiln::WriteLog(LogLevel::Error,
                       std::string("The game continues with the save in memory: ") + error.what());
        return LoadLatest();
    }
}

std::shared_ptr<BaseData> SaveLoad::LoadLatest() const {
    auto save = Json::ParseSave(_latest);
    RemoveChecksum(save);
    return JSONToBaseData(save);
}

std::shared_ptr<BaseData> SaveLoad::LoadFiles(bool isForFarm) {
    _damaged.clear();
    auto record = ReadFile(SAVE_FILE);
    const bool isFromSave = record != nullptr;
    if (!record) record = ReadFile(BAK_FILE);
    const bool isNew = !record;
    _isFromBackup = !isFromSave && !isNew;
    // Throws if the game's own tables can't be read. The saves then stay where they are.
    if (isNew) record = CreateNew();
    // LoadQuietly leaves damaged files in place: if the game ends before the next save, they are found again.
    if (isForFarm) {
        SetAsideDamaged();
        ReportFailures();
    }
    if (isNew) Save(*record, Consts::SaveReasonInitial);
    if (isForFarm && isFromSave) RenewBackup();
    return record;
}

std::shared_ptr<BaseData> SaveLoad::ReadFile(const std::string& name) {
    const std::string path = GetPersistentDataPath() + name;
    if (Kiln::IsMissing(path)) {
        Kiln::WriteLog(LogLevel::Information, "Could not find a save game in " + path);
        return nullptr;
    }
    Failure reading{.name = name, .encrypted = Kiln::ReadFile(path)};
    try {
        auto record = Decode(reading);
        Kiln::WriteLog(LogLevel::Information,
                       "Loaded a save from " + path + ": " + std::to_string(reading.decrypted.size()) +
                           " bytes, version " + std::to_string(record->SaveFileVersion));
        _latest = std::move(reading.decrypted);
        return record;
    } catch (...) {
        reading.error = std::current_exception();
        Kiln::WriteLog(LogLevel::Error, "Caught Exception: " + Kiln::ErrorText(reading.error) +
                                            " while reading save game. Returning default.");
        _damaged.push_back(std::move(reading));
        return nullptr;
    }
}

std::shared_ptr<BaseData> SaveLoad::Decode(Failure& reading) {
    reading.decrypted = _encryptor.Decrypt(reading.encrypted);
    auto save = Json::ParseSave(reading.decrypted);
    RequirePlayer(save);
    TakeChecksum(save);
    return JSONToBaseData(save);
}

void SaveLoad::SetAsideDamaged() {
    for (auto& failure : std::exchange(_damaged, {})) {
        Kiln::SetAsideDamaged(GetPersistentDataPath() + failure.name, Kiln::ErrorMessage(failure.error));
        _unreported.push_back(std::move(failure));
    }
}

void SaveLoad::ReportFailures() {
    if (!_analytics) return;
    for (const auto& failure : std::exchange(_unreported, {}))
        Kiln::RunSafely("the report of a damaged save", [&] {
            _analytics->TrackEvent("load_failure", ToJson({{"encrypted", Beginning(failure.encrypted)},
                                                           {"decrypted", Beginning(failure.decrypted)},
                                                           {"backup", failure.name == BAK_FILE},
                                                           {"exception", Kiln::ErrorText(failure.error)}}));
        });
}

std::shared_ptr<BaseData> SaveLoad::CreateNew() const {
    try {
        // Converts the new record to JSON and back, so that it goes through the same steps as a loaded one.
        return JSONToBaseData(BaseDataToJSON(*_converter.Create()));
    } catch (...) {
        TSVParser::parser().Broken.Publish("No new farm can be created from the tables: " +
                                           Kiln::ErrorMessage(std::current_exception()));
        throw;
    }
}

} // namespace Quorvel::Tillwick
