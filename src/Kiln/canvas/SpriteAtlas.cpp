/*
 * Looks up atlases by name and asks subscribers for missing ones. An answer may come during
 * Publish or much later; either way it lands in the shared map, where the next Find sees it.
 */
#include "Kiln/canvas/SpriteAtlas.h"

#include "Kiln/engine/Redraw.h"

namespace Kiln {

const Subject<std::shared_ptr<const AtlasRequest>>& AtlasRequests() {
    static const Subject<std::shared_ptr<const AtlasRequest>> requests;
    return requests;
}

const SpriteAtlas* KnownAtlases::Find(const std::string& name) {
    const auto known = _atlases->find(name);
    if (known != _atlases->end() && known->second) return known->second.Get();
    if (!_requests[name].expired()) return nullptr;

    // Holds the map weakly, so that an answer arriving after this object is gone stores nothing.
    const auto answer = [name, atlases = std::weak_ptr(_atlases)](SpriteAtlas& atlas) {
        if (const auto all = atlases.lock()) (*all)[name] = atlas;
        AskForRedraw();
    };
    const auto request = std::make_shared<const AtlasRequest>(AtlasRequest{name, answer});
    // Noted before publishing, so that a Find made by a subscriber meanwhile doesn't send a second
    // request.
    _requests[name] = request;
    AtlasRequests().Publish(request);
    // Looks again, because a subscriber may have answered at once.
    const auto answered = _atlases->find(name);
    return answered == _atlases->end() ? nullptr : answered->second.Get();
}

bool KnownAtlases::ForgetGone() {
    return std::erase_if(*_atlases, [](const auto& atlas) { return !atlas.second; }) > 0;
}

} // namespace Kiln
