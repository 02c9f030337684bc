#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Kiln {

// A folder of pictures that are loaded and freed together, such as those of an offer. They are named after
// the atlas and their file: "Flowers/Tulip".
class SpriteAtlas : public Mortal {
public:
    explicit SpriteAtlas(std::string folder) : _folder(std::move(folder)) {}
    const std::string& Folder() const { return _folder; }

private:
    std::string _folder;
};

// Sent when the screen needs a picture of an atlas that it doesn't have. A subscriber that needs time to get
// the atlas keeps the request until then.
struct AtlasRequest {
    std::string atlas;
    std::function<void(SpriteAtlas&)> answer;
};
const Subject<std::shared_ptr<const AtlasRequest>>& AtlasRequests();

// The atlases that the screen was given.
class KnownAtlases {
public:
    // An atlas, or null if it isn't there yet: then it is requested, unless an earlier request is kept.
    const SpriteAtlas* Find(const std::string& name);
    // Forgets destroyed atlases. Returns whether there were any.
    bool ForgetGone();

private:
    using Atlases = std::map<std::string, Ref<SpriteAtlas>>;
    std::shared_ptr<Atlases> _atlases = std::make_shared<Atlases>(); // an answer may outlive this object
    std::map<std::string, std::weak_ptr<const AtlasRequest>> _requests;
};

} // namespace Kiln
