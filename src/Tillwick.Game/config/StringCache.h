#pragma once

#include "Kiln/base/Settings.h"
#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Core/data/MessageSigner.h"

#include <map>
#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// The texts that configure the game, by key. A text that has arrived while the game ran lies encrypted in the
// save folder and goes before the one that was shipped, which is signed.
//
// Tables have the key "Config/" and their name; the overrides of the game's settings have the key "Settings".
class StringCache : public Kiln::IInitializable {
public:
    // Needs the settings "SigningKey" and "EncryptionKey".
    explicit StringCache(const Kiln::Settings& settings);

    // Makes the folder of the stored texts.
    void Initialize() override;

    // The text of the key; an error when there is none, or when the shipped one has been changed.
    const std::string& Get(const std::string& key);
    // Whether there is a text, without a look into it.
    bool Exists(const std::string& key) const;
    // The same for the shipped text alone.
    virtual std::string GetDefault(const std::string& key);
    static bool HasDefault(const std::string& key);
    // Keeps a text for this and all later runs of the game.
    void Cache(const std::string& key, const std::string& data);
    // Sets a stored text aside that nobody can use. Answers whether there was one: the shipped one holds now.
    bool GiveUpStored(const std::string& key, std::string_view fault);

    // Deletes all stored texts. This is no end of the object: it goes on with the shipped ones.
    void Dispose();
    void Empty();

    // The name with "_" for everything that a file name can't hold.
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
