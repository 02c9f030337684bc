/*
 * Keeps an index of sprite names by atlas, from which the lookups are answered. The base provider
 * fills it through OnNewResourceAdded and empties it through OnResourceReleased. Both derive the
 * atlas's name from the address in the same way, so a release finds the entry that the load made.
 */
#include "ORBSDK.ContentManagement/assets/AtlasManager.h"

#include "Kiln/base/Text.h"
#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"

#include <filesystem>

namespace Quorvel {

std::optional<Kiln::Picture> AtlasManager::GetSprite(const std::string& atlasName,
                                                     const std::string& spriteName) const {
    const auto atlas = _sprites.find(atlasName);
    if (atlas == _sprites.end() || !atlas->second.contains(spriteName)) return std::nullopt;
    return Kiln::Picture{atlasName + "/" + spriteName};
}

std::optional<std::string> AtlasManager::GetSpritePath(const std::string& spriteName) const {
    // If several atlases have the sprite, the first in the map's sorted order wins: "Icons/Coin"
    // before "Shop/Coin".
    for (const auto& [atlas, _] : _sprites)
        if (const auto sprite = GetSprite(atlas, spriteName)) return sprite->name;
    return std::nullopt;
}

std::optional<std::pair<std::string, std::string>> AtlasManager::TryParsePath(const std::string& path) {
    const auto parts = Kiln::Split(path, '/');
    // Checks the form only, not whether the atlas is loaded: "Coin" has one part and gives
    // nothing.
    if (parts.size() != 2) return std::nullopt;
    return std::pair<std::string, std::string>(parts[0], parts[1]);
}

void AtlasManager::OnNewResourceAdded(const std::string& address, Kiln::Destroyable& asset) {
    const auto name = BundleNaming::FileNameWithoutExtension(address);
    // "a/Icons" and "b/Icons" would share one entry, and releasing either would remove it for
    // both. TryAddToPool catches the error and the load ends as Failed.
    if (HasLoadedAtlas(name)) throw AtlasAlreadyExistedException(name);
    std::set<std::string> sprites;
    for (const auto& file :
         std::filesystem::directory_iterator(static_cast<Kiln::SpriteAtlas&>(asset).Folder()))
        sprites.insert(file.path().stem());
    _sprites[name] = sprites;
    // Told after the names are stored, so that listeners can look up the sprites at once.
    _atlasLoaded.Publish(name);
}

void AtlasManager::OnResourceReleased(const std::string& address) {
    _sprites.erase(BundleNaming::FileNameWithoutExtension(address));
}

} // namespace Quorvel
