#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Kiln {

// A folder of pictures that come and go together, as those of an offer do. They are named by the atlas and
// their file: "Flowers/Tulip".
class SpriteAtlas : public Mortal {
public:
    explicit SpriteAtlas(std::string folder) : _folder(std::move(folder)) {}
    const std::string& Folder() const { return _folder; }

private:
    std::string _folder;
};

// The screen is to show a picture of an atlas that it doesn't know. Whoever can get the atlas keeps the
// request until then.
struct AtlasRequest {
    std::string atlas;
    std::function<void(SpriteAtlas&)> answer;
};
const Subject<std::shared_ptr<const AtlasRequest>>& AtlasRequests();

// The atlases that the screen was given.
class KnownAtlases {
public:
    // Null when it isn't there. It is asked for then, and again if nobody has kept the request.
    const SpriteAtlas* Find(const std::string& name);
    // Answers whether there were any.
    bool ForgetGone();

private:
    using Atlases = std::map<std::string, Ref<SpriteAtlas>>;
    std::shared_ptr<Atlases> _atlases = std::make_shared<Atlases>(); // an answer may come too late for it
    std::map<std::string, std::weak_ptr<const AtlasRequest>> _requests;
};

} // namespace Kiln
