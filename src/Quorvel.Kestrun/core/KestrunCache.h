#pragma once

#include "Quorvel.Kestrun/SpecialEventType.h"
#include "Tillwick.Core/data/EncryptorImpl.h"

#include <string>
#include <string_view>

namespace Kiln {
class PreferencesStore;
}

namespace Quorvel::Kestrun {

// Keeps the ids and the token of the player's account, each in its own file, so that the backend recognises a
// returning player. Development builds have their own files, and may use another environment and host.
class KestrunCache {
public:
    // Reads the files, and sets unreadable ones aside. The token is encrypted with a key in a separate file,
    // which is created if missing.
    KestrunCache(std::string dataPath, bool isProductionBuild, const SpecialEventsBridge& specialEvents,
                 Kiln::PreferencesStore& preferences, const std::string& tokenKeyPath);

    const std::string& AppPath() const { return _cachePath; }
    bool IsProductionBuild() const { return _isProductionBuild; }

    const std::string& PlayerId() const { return _kestrunId; } // the private id
    const std::string& PublicId() const { return _kestrunPublicId; }
    const std::string& AuthToken() const { return _authToken; }
    // Whether the backend has reported the account with this private id as deleted.
    bool IsDeleted(const std::string& playerId) const;
    const std::string& Environment() const { return _environment; }
    const std::string& DebugHostOverride() const { return _debugHostOverride; }

    // If a value can't be written, it is valid until the game ends, and the game gets the event DiskFull.
    void SetPlayerId(std::string id);
    void SetPublicId(std::string id);
    void SetAuthToken(std::string token);
    void SetDebugHostOverride(std::string_view host);
    // Does nothing in a production build.
    void SetEnvironment(std::string environment);

    // Forgets the account.
    void Reset();
    // Forgets the account, but remembers its deletion, so that nothing restores it.
    void MarkAccountDeleted();

private:
    using Log = void (*)(const std::string& text);

    std::string PathOf(std::string_view key) const;
    std::string Read(std::string_view key) const;
    std::string ReadToken() const;
    void Write(std::string_view key, std::string_view text, const char* failureText, Log log) const;

    std::string _cachePath;
    bool _isProductionBuild;
    SpecialEventsBridge _specialEvents;
    Kiln::PreferencesStore& _preferences;
    EncryptorImpl _tokenEncryptor;
    std::string _environment;
    std::string _debugHostOverride;
    std::string _kestrunId;
    std::string _kestrunPublicId;
    std::string _authToken;
    std::string _deletedIds; // one per line
};

} // namespace Quorvel::Kestrun
