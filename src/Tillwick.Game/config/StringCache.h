#pragma once

#include "Kiln/base/Settings.h"
#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Core/data/MessageSigner.h"

#include <map>
#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// The texts that configure the game, by key. Texts that have arrived from the backend are kept in the save
// folder, encrypted, and replace the shipped ones, which are signed.
//
// Tables have the key "Config/" and their name; the overrides of the game's settings have the key "Settings".
class StringCache : public Kiln::IInitializable {
public:
    // Needs the settings "SigningKey" and "EncryptionKey".
    explicit StringCache(const Kiln::Settings& settings);

    // Makes the folder of the stored texts.
    void Initialize() override;

    // Returns the text of the key. Throws if there is none, or if the shipped one has been changed.
    const std::string& Get(const std::string& key);
    // Whether there is a text. It may still be unreadable.
    bool Exists(const std::string& key) const;
    // The same for the shipped text only.
    virtual std::string GetDefault(const std::string& key);
    static bool HasDefault(const std::string& key);
    // Keeps a text for this and all later runs of the game.
    void Cache(const std::string& key, const std::string& data);
    // Sets an unusable stored text aside, so that the shipped one applies. Returns whether there was one.
    bool SetAsideStored(const std::string& key, std::string_view fault);

    // Deletes all stored texts. The object can still be used afterwards, with the shipped ones.
    void Dispose();
    void Empty();

    // Returns the name with "_" for everything that a file name can't have.
    static std::string MakeValidFileName(std::string_view name);

protected:
    virtual std::string fetchFromDisk(const std::string& key);

private:
    static constexpr const char* baseDir = "Config";

    static std::string directory();
    static std::string filePath(const std::string& key);

    MessageSigner signer;
    EncryptorImpl encryptor;
    std::map<std::string, std::string> _cache;
};

} // namespace Quorvel::Tillwick
