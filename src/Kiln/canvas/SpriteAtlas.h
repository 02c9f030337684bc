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
class SpriteAtlas : public Destroyable {
public:
    explicit SpriteAtlas(std::string folder) : _folder(std::move(folder)) {}
    const std::string& Folder() const { return _folder; }

private:
    std::string _folder;
};

// Sent when the screen needs a picture from a missing atlas. A subscriber passes the atlas to the answer
// function. While loading the atlas, it must keep this request, or the atlas is requested again.
struct AtlasRequest {
    std::string atlas;
    std::function<void(SpriteAtlas&)> answer;
};
const Subject<std::shared_ptr<const AtlasRequest>>& AtlasRequests();

// The atlases that the screen was given.
class KnownAtlases {
public:
    // Returns the atlas, or null if it is missing. Requests a missing atlas, unless a subscriber still keeps
    // an earlier request for it.
    const SpriteAtlas* Find(const std::string& name);
    // Forgets destroyed atlases. Returns whether there were any.
    bool ForgetGone();

private:
    using Atlases = std::map<std::string, Ref<SpriteAtlas>>;
    std::shared_ptr<Atlases> _atlases = std::make_shared<Atlases>(); // AtlasRequest::answer may outlive this
    std::map<std::string, std::weak_ptr<const AtlasRequest>> _requests;
};

} // namespace Kiln
