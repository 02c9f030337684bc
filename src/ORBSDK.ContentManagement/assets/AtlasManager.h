#pragma once

#include "Kiln/canvas/Picture.h"
#include "ORBSDK.ContentManagement/assets/AssetProviders.h"

#include <set>

namespace Quorvel {

struct AtlasAlreadyExistedException : Kiln::Error {
    explicit AtlasAlreadyExistedException(const std::string& label)
        : Error("Atlas with label \"" + label + "\" have already existed") {}
};

// Loads sprite atlases and knows the pictures in them. The last part of an atlas's address is its name. A
// second atlas of the same name can't be loaded.
class AtlasManager : public SpriteAtlasProvider {
public:
    using BaseAssetProvider::BaseAssetProvider;

    Kiln::Stream<std::string> OnAtlasLoaded() const { return _atlasLoaded; }
    bool HasLoadedAtlas(const std::string& atlasName) const { return _sprites.contains(atlasName); }
    // Whether any loaded atlas has this sprite.
    bool HasLoadedSprite(const std::string& spriteName) const {
        return GetSpritePath(spriteName).has_value();
    }

    std::optional<Kiln::Picture> GetSprite(const std::string& atlasName, const std::string& spriteName) const;
    // The sprite's path in any loaded atlas: "Icons/Coin" for "Coin".
    std::optional<std::string> GetSpritePath(const std::string& spriteName) const;
    // The names of the atlas and the sprite.
    static std::optional<std::pair<std::string, std::string>> TryParsePath(const std::string& path);

protected:
    void OnNewResourceAdded(const std::string& address, Kiln::Destroyable& asset) override;
    void OnResourceReleased(const std::string& address) override;

private:
    std::map<std::string, std::set<std::string>> _sprites; // sprite names by atlas
    Kiln::Subject<std::string> _atlasLoaded;
};

} // namespace Quorvel
