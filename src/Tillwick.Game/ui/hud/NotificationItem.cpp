/*
 * Fills a banner with its text and, where it has them, its picture and clip.
 */
#include "Tillwick.Game/ui/hud/NotificationItem.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NotificationItem> listed;

void NotificationItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NotificationItem>(info)
        .Field("NotificationText", &NotificationItem::_text)
        .Field("Picture", &NotificationItem::_picture)
        .Field("Clip", &NotificationItem::_clip);
}

void NotificationItem::SetupNotification(const std::string& text, const Kiln::Picture& picture) {
    _text->SetText(text);
    // Picture and clip are optional and are skipped when unset, but the text must be set.
    if (_picture) _picture->SetPicture(picture);
    if (_clip) _clip->Play();
}

} // namespace Quorvel::Tillwick
