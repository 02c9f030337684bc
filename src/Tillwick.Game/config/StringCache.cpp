/*
 * Looks for a key's text in memory, then in the encrypted file in the save folder, then among the
 * signed shipped files. Get fills the memory as texts are asked for, while Cache writes both
 * memory and file. A stored file that can't be read is set aside, and the shipped text takes over.
 */
#include "Tillwick.Game/config/StringCache.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <filesystem>

namespace Quorvel::Tillwick {

namespace {

constexpr std::string_view tablePrefix = "Config/";

// The shipped file of a key. Tables are tab-separated, all else is JSON.
std::string ShippedPath(const std::string& key) {
    // For example, "Config/crops" becomes Config/crops.tsv and "Settings" becomes Settings.json,
    // both under the assets path.
    const char* ending = key.starts_with(tablePrefix) ? ".tsv" : ".json";
    return Kiln::ApplicationFacts::Current().assetsPath + "/" + key + ending;
}

} // namespace

StringCache::StringCache(const Kiln::Settings& settings)
    : signer(settings.Text("SigningKey")), encryptor(settings.Text("EncryptionKey")) {}

void StringCache::Initialize() { std::filesystem::create_directories(directory()); }

// The reference stays valid while other keys are added, as a map doesn't move its entries. It
// dangles once SetAsideStored or Dispose removes the entry. If the fetch throws, nothing is cached
// and the next call tries again.
const std::string& StringCache::Get(const std::string& key) {
    const auto found = _cache.find(key);
    if (found != _cache.end()) return found->second;
    return _cache.emplace(key, fetchFromDisk(key)).first->second;
}

bool StringCache::Exists(const std::string& key) const {
    return _cache.contains(key) || std::filesystem::exists(filePath(key)) || HasDefault(key);
}

bool StringCache::HasDefault(const std::string& key) { return std::filesystem::exists(ShippedPath(key)); }

void StringCache::Cache(const std::string& key, const std::string& data) {
    // Memory comes first, so the new text applies in this run even if writing the file throws.
    _cache[key] = data;
    const std::string path = filePath(key);
    Kiln::WriteFileWhole(path, encryptor.Encrypt(data));
    Debuggable::debug(*this, "Cached: " + key + " in " + path);
}

bool StringCache::SetAsideStored(const std::string& key, std::string_view fault) {
    const std::string path = filePath(key);
    if (!std::filesystem::exists(path)) return false;
    Kiln::SetAsideDamaged(path, fault);
    // Without this, Get would go on returning the unusable text from memory.
    _cache.erase(key);
    return true;
}

void StringCache::Dispose() {
    std::filesystem::remove_all(directory());
    _cache.clear();
}

void StringCache::Empty() {
    // Dispose deletes the folder itself, so it has to be made again for later writes.
    Dispose();
    Initialize();
}

std::string StringCache::fetchFromDisk(const std::string& key) {
    const std::string path = filePath(key);
    if (!std::filesystem::exists(path)) return GetDefault(key);
    try {
        return encryptor.Decrypt(Kiln::ReadFile(path));
    } catch (const Kiln::Error& error) {
        // Uses the shipped text until the backend sends a new one.
        SetAsideStored(key, error.what());
        return GetDefault(key);
    }
}

// Reads the file on each call and leaves the memory alone. The signature is checked over the whole
// text before the content is taken out of it.
std::string StringCache::GetDefault(const std::string& key) {
    const std::string path = ShippedPath(key);
    if (!std::filesystem::exists(path)) throw Kiln::KeyError("No content for key: " + key);
    const std::string text = Kiln::ReadFile(path);
    if (!signer.Verify(text)) throw Kiln::FormatError("Tampered content for: " + key);
    return std::string(MessageSigner::Content(text));
}

std::string StringCache::directory() { return SaveLoad::GetPersistentDataPath() + "/" + baseDir; }

std::string StringCache::filePath(const std::string& key) {
    return directory() + "/" + MakeValidFileName(key);
}

std::string StringCache::MakeValidFileName(std::string_view name) {
    // Dots at the end count as invalid: "Config/a.." becomes "Config_a_". For a name of dots only,
    // npos + 1 wraps to 0, so the whole name becomes a single "_".
    const std::size_t dotsAtEnd = name.find_last_not_of('.') + 1;
    std::string result;
    bool isReplacing = false;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const bool isInvalid = name[i] == '/' || name[i] == '\0' || i >= dotsAtEnd;
        if (!isInvalid) result += name[i];
        if (isInvalid && !isReplacing) result += '_'; // one "_" for several in a row
        isReplacing = isInvalid;
    }
    return result;
}

} // namespace Quorvel::Tillwick
