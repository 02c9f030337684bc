#include "Tillwick.Core/ui/ErrorWindowService.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/container/Container.h"
#include "Kiln/objects/Class.h"

using namespace Quorvel;

namespace {

struct TestErrorWindow : Kiln::Component {
    void Construct(ErrorWindowData& shown) { data = &shown; }
    static constexpr auto Injection = &TestErrorWindow::Construct;
    ErrorWindowData* data = nullptr;
};
const Kiln::Listed<TestErrorWindow> listed;

// The template's file, which must exist before the engine does.
struct Assets {
    Assets() {
        Kiln::WriteFileWhole(folder.Path() + "/templates/Windows/ErrorWindow.yaml",
                             "name: ErrorWindow\nTestErrorWindow: {}\n");
    }
    Kiln::TemporaryFolder folder;
};

} // namespace

TEST(ErrorWindowService, OpensOneWindowAtATime) {
    const Assets assets;
    Kiln::Engine engine(assets.folder.Path(), Kiln::ManualTime().Source());
    const auto container = Kiln::Container::Make();
    ErrorWindowService service(*container);
    int closed = 0;
    const auto show = [&](const std::string& title) {
        auto data = std::make_shared<ErrorWindowData>(title, "text");
        data->OnClosed.Raised().Subscribe([&](Kiln::NoValue) { ++closed; }).AddTo(*engine.world.Roots()[0]);
        service.Show(data);
    };
    engine.world.Make("Owner");
    show("first");
    show("second");
    auto* window = engine.world.FindComponent<TestErrorWindow>();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->data->TitleKey, "first");
    window->data->FireOnClosed();
    EXPECT_EQ(closed, 1);
    window->Object().Destroy();
    engine.RunFrame(0.1);
    EXPECT_FALSE(service.IsVisible());
    show("third");
    EXPECT_TRUE(service.IsVisible());
}
