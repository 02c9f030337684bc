#pragma once

#include "Quorvel.Kestrun/SpecialEventType.h"
#include "Tillwick.Core/data/EncryptorImpl.h"

#include <string>
#include <string_view>

namespace Kiln {
class PreferencesStore;
}

namespace Quorvel::Kestrun {

// What makes a returning player the same player to the backend: the ids and the token of the account, each in
// a file of its own. Development builds have their own files, and may talk to another environment and host.
class KestrunCache {
public:
    // Reads the files. One that can't be read is set aside. The token can be read only with the key in a file
    // of its own, which is made where missing.
    KestrunCache(std::string dataPath, bool isProductionBuild, const SpecialEventsBridge& specialEvents,
                 Kiln::PreferencesStore& preferences, const std::string& tokenKeyPath);

    const std::string& AppPath() const { return _cachePath; }
    bool IsProductionBuild() const { return _isProductionBuild; }

    const std::string& PlayerId() const { return _kestrunId; } // the private one
    const std::string& PublicId() const { return _kestrunPublicId; }
    const std::string& AuthToken() const { return _authToken; }
    // Whether the backend has said that there is no account with this private id any more.
    bool IsDeleted(const std::string& playerId) const;
    const std::string& Environment() const { return _environment; }
    const std::string& DebugHostOverride() const { return _debugHostOverride; }

    // A value that can't be written holds until the game ends; the game is told that the disk is full.
    void SetPlayerId(std::string id);
    void SetPublicId(std::string id);
    void SetAuthToken(std::string token);
    void SetDebugHostOverride(std::string_view host);
    // Does nothing in a production build.
    void SetEnvironment(std::string environment);

    // Forgets the account.
    void Reset();
    // Forgets it for good: nothing may bring it back.
    void NoteDeletion();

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
    std::string _deletedIds; // one in a line
};

} // namespace Quorvel::Kestrun
