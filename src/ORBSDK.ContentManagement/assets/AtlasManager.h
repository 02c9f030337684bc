#pragma once

#include "Kiln/canvas/Picture.h"
#include "ORBSDK.ContentManagement/assets/AssetProviders.h"

#include <set>

namespace Quorvel {

struct AtlasAlreadyExistedException : Kiln::Error {
    explicit AtlasAlreadyExistedException(const std::string& label)
        : Error("Atlas with label \"" + label + "\" have already existed") {}
};

// Loads sprite atlases and knows which pictures are in them. An atlas is named by the end of its address; a
// second one of the same name is refused.
class AtlasManager : public SpriteAtlasProvider {
public:
    using BaseAssetProvider::BaseAssetProvider;

    Kiln::Stream<std::string> OnAtlasLoaded() const { return _atlasLoaded; }
    bool HasLoadedAtlas(const std::string& atlasName) const { return _sprites.contains(atlasName); }
    // In any atlas.
    bool HasLoadedSprite(const std::string& spriteName) const {
        return GetSpritePath(spriteName).has_value();
    }

    std::optional<Kiln::Picture> GetSprite(const std::string& atlasName, const std::string& spriteName) const;
    // Where any atlas has it: "Icons/Coin" for "Coin".
    std::optional<std::string> GetSpritePath(const std::string& spriteName) const;
    // The names of the atlas and the sprite.
    static std::optional<std::pair<std::string, std::string>> TryParsePath(const std::string& path);

protected:
    void OnNewResourceAdded(const std::string& address, Kiln::Mortal& asset) override;
    void OnResourceReleased(const std::string& address) override;

private:
    std::map<std::string, std::set<std::string>> _sprites; // by atlas
    Kiln::Subject<std::string> _atlasLoaded;
};

} // namespace Quorvel
