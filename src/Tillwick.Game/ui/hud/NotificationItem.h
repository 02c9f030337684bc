#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Audio/Playable.h"

#include <string>

namespace Quorvel::Tillwick {

// A banner with a few words about what has just happened.
class NotificationItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Banners without an image ignore the picture.
    void SetupNotification(const std::string& text, const Kiln::Picture& picture = {});

private:
    Kiln::Ref<Kiln::Text> _text;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Playable> _clip;
};

} // namespace Quorvel::Tillwick
