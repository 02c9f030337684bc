#include "Quorvel.Kestrun/core/KestrunCache.h"

#include "Kiln/base/Base64.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/core/KestrunHostUtility.h"
#include "Quorvel.Kestrun/core/LoggerService.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Kestrun {

namespace {

constexpr const char* KestrunEnvKey = "KESTRUNENV";
constexpr std::string_view DebugHostOverrideKey = "qv_debug_host_override";
constexpr std::string_view AuthTokenKey = "qv_auth";
constexpr std::string_view KestrunIdKey = "qv_kpid";
constexpr std::string_view PublicIdKey = "qv_kid";
constexpr std::string_view DeletedIdsKey = "qv_deleted";
constexpr std::string_view CacheDirectoryName = "quorvelsdk";
constexpr std::string_view TokenMark = "token:"; // shows that the text was decrypted with the right key

void LogToSdk(const std::string& text) { LoggerService::LogWarning(text); }
void LogToEngine(const std::string& text) { Kiln::WriteLog(Kiln::LogLevel::Error, text); }

// Returns the key of this device and user. A new key that can't be saved is valid until the game ends.
std::string TokenKey(const std::string& path) {
    const std::string made = Kiln::NewGuidDigits();
    try {
        const std::string kept = Kiln::IsMissing(path) ? "" : Kiln::ReadFile(path);
        if (kept.size() == made.size()) return kept;
        Kiln::WriteSecretFile(path, made);
    } catch (const Kiln::IOError& error) {
        LoggerService::LogWarning(std::string("The key for the login token can't be read or saved: ") +
                                  error.what());
    }
    return made;
}

// Whether the text is Base64 of whole blocks, as encrypted texts are.
bool LooksEncrypted(const std::string& text) {
    try {
        return Kiln::DecodeBase64(text).size() % 16 == 0;
    } catch (const Kiln::FormatError&) {
        return false;
    }
}

} // namespace

KestrunCache::KestrunCache(std::string dataPath, bool isProductionBuild,
                           const SpecialEventsBridge& specialEvents, Kiln::PreferencesStore& preferences,
                           const std::string& tokenKeyPath)
    : _cachePath(std::move(dataPath)), _isProductionBuild(isProductionBuild), _specialEvents(specialEvents),
      _preferences(preferences), _tokenEncryptor(TokenKey(tokenKeyPath)),
      _environment(isProductionBuild ? "prod" : preferences.GetString(KestrunEnvKey, "dev")),
      _debugHostOverride(KestrunHostUtility::Sanitize(Read(DebugHostOverrideKey))),
      _kestrunId(Read(KestrunIdKey)), _kestrunPublicId(Read(PublicIdKey)), _authToken(ReadToken()),
      _deletedIds(Read(DeletedIdsKey)) {}

void KestrunCache::SetPlayerId(std::string id) {
    _kestrunId = std::move(id);
    Write(KestrunIdKey, _kestrunId, "IOException when caching Kestrun player ID: ", LogToSdk);
}

void KestrunCache::SetPublicId(std::string id) {
    _kestrunPublicId = std::move(id);
    Write(PublicIdKey, _kestrunPublicId, "IOException when caching Kestrun public ID: ", LogToEngine);
}

void KestrunCache::SetAuthToken(std::string token) {
    _authToken = std::move(token);
    Write(AuthTokenKey,
          _authToken.empty() ? "" : _tokenEncryptor.Encrypt(std::string(TokenMark) + _authToken),
          "IOException when caching Kestrun auth token: ", LogToEngine);
}

void KestrunCache::SetDebugHostOverride(std::string_view host) {
    _debugHostOverride = KestrunHostUtility::Sanitize(host);
    Write(DebugHostOverrideKey, _debugHostOverride,
          "IOException when caching Kestrun host override: ", LogToSdk);
}

void KestrunCache::SetEnvironment(std::string environment) {
    if (_isProductionBuild) return;
    _environment = std::move(environment);
    _preferences.SetString(KestrunEnvKey, _environment);
}

void KestrunCache::Reset() {
    SetAuthToken("");
    SetPlayerId("");
    SetPublicId("");
}

// Saves the deletion first: if only the id were missing, the game would restore the account.
void KestrunCache::MarkAccountDeleted() {
    _deletedIds += _kestrunId + "\n";
    Write(DeletedIdsKey, _deletedIds, "IOException when caching the deletion: ", LogToSdk);
    SetAuthToken("");
    SetPlayerId("");
}

bool KestrunCache::IsDeleted(const std::string& playerId) const {
    return std::ranges::count(Kiln::Split(_deletedIds, '\n'), playerId) > 0;
}

std::string KestrunCache::PathOf(std::string_view key) const {
    return _cachePath + "/" + std::string(CacheDirectoryName) + "/" + std::string(key) +
           (_isProductionBuild ? "" : "_dev") + ".json";
}

// Sets an unreadable file aside: the player has to log in again, but the game starts.
std::string KestrunCache::Read(std::string_view key) const {
    const auto path = PathOf(key);
    try {
        return std::filesystem::exists(path) ? Kiln::ReadFile(path) : "";
    } catch (const Kiln::IOError& error) {
        Kiln::SetAsideDamaged(path, error.what());
        return "";
    }
}

// Ignores a token encrypted with another key, such as another device's: the player logs in again.
std::string KestrunCache::ReadToken() const {
    const auto text = Read(AuthTokenKey);
    if (!LooksEncrypted(text)) return text; // earlier versions didn't encrypt the token
    try {
        const auto token = _tokenEncryptor.Decrypt(text);
        return token.starts_with(TokenMark) ? token.substr(TokenMark.size()) : "";
    } catch (const Kiln::FormatError&) {
        return "";
    }
}

void KestrunCache::Write(std::string_view key, std::string_view text, const char* failureText,
                         Log log) const {
    try {
        Kiln::WriteFileWhole(PathOf(key), text);
    } catch (const Kiln::IOError& error) {
        log(std::string(failureText) + error.what());
        _specialEvents.Publish(SpecialEventType::DiskFull);
    }
}

} // namespace Quorvel::Kestrun
