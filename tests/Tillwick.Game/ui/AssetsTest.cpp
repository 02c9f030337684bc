#include "Kiln/engine/Engine.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Reading a file checks each class, field, member and reference that it names.
TEST(AssetsTest, AllScenesAndTemplatesCanBeRead) {
    Kiln::Engine engine("assets");
    const auto templates = engine.templates.TemplatePaths();
    const auto scenes = engine.templates.SceneNames();
    EXPECT_FALSE(templates.empty());
    EXPECT_FALSE(scenes.empty());
    for (const auto& path : templates) EXPECT_NO_THROW(engine.templates.Get(path)) << path;
    for (const auto& name : scenes) EXPECT_NO_THROW(engine.templates.BuildScene(name)) << name;
}

} // namespace Quorvel::Tillwick
