#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"

#include <string>
#include <vector>

namespace Kiln {

// Dresses a figure made of several objects: each skin gives some of them another picture.
class Skins : public Component {
public:
    struct Part {
        static void Describe(ClassInfo& info);
        Ref<SceneObject> Object;
        Kiln::Picture Picture;
    };
    struct Skin {
        static void Describe(ClassInfo& info);
        std::string Name;
        std::vector<Part> Parts;
    };
    static void Describe(ClassInfo& info);

    // An unknown name is logged and changes nothing.
    void SetSkin(const std::string& name);

    std::vector<Skin> List;
};

} // namespace Kiln
