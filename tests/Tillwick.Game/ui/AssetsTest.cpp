#include "Kiln/base/Log.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/engine/Engine.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class AssetsTest : public testing::Test {
protected:
    // Asks for each picture, as the first drawing would. One that is missing is logged.
    template <class Shows> static void LookAtPictures(const Kiln::SceneObject& tree) {
        for (const auto* shown : tree.GetAllInChildren<Shows>())
            if (!shown->GetPicture().name.empty()) Kiln::Screen::SizeOf(shown->GetPicture());
    }
    static void Check(const Kiln::SceneObject& tree) {
        LookAtPictures<Kiln::Image>(tree);
        LookAtPictures<Kiln::Sprite>(tree);
    }

    Kiln::Engine engine{"assets"};
    const Kiln::Screen screen{engine, "assets", {100, 100}};
    const Kiln::LogSink log;
};

// Reading a file checks each class, field, member and reference that it names.
TEST_F(AssetsTest, AllScenesAndTemplatesCanBeReadAndHaveTheirPictures) {
    const auto templates = engine.templates.TemplatePaths();
    const auto scenes = engine.templates.SceneNames();
    EXPECT_FALSE(templates.empty());
    EXPECT_FALSE(scenes.empty());
    for (const auto& path : templates)
        EXPECT_NO_THROW(Check(engine.templates.Get(path))) << path;
    for (const auto& name : scenes)
        EXPECT_NO_THROW(Check(*engine.templates.BuildScene(name))) << name;
    for (const auto& entry : log.Entries())
        ADD_FAILURE() << entry.text;
}

} // namespace Quorvel::Tillwick
