/*
 * Looks a skin up by name and hands its pictures to the picture holders of the objects it lists.
 * Scene files fill List and can call SetSkin by name.
 */
#include "Kiln/motion/Skins.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Kiln {

static const Listed<Skins> listed;

void Skins::Part::Describe(ClassInfo& info) {
    Class<Part>(info).Field("Object", &Part::Object).Field("Picture", &Part::Picture);
}

void Skins::Skin::Describe(ClassInfo& info) {
    Class<Skin>(info).Field("Name", &Skin::Name).Field("Parts", &Skin::Parts);
}

void Skins::Describe(ClassInfo& info) {
    Class<Skins>(info).Field("List", &Skins::List).Operation("SetSkin", &Skins::SetSkin);
}

void Skins::SetSkin(const std::string& name) {
    const auto skin = std::ranges::find(List, name, &Skin::Name);
    if (skin == List.end()) {
        WriteLog(LogLevel::Warning, Object().Path() + " has no skin \"" + name + "\".");
        return;
    }
    // Parts without an object or a picture holder are skipped. Objects that this skin doesn't list
    // keep the picture they have.
    for (const Part& part : skin->Parts)
        if (auto* holder = part.Object ? part.Object->Get<IPictureHolder>() : nullptr)
            holder->SetPicture(part.Picture);
}

} // namespace Kiln
