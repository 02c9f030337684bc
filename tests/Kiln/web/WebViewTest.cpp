#include "Kiln/web/WebView.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/canvas/Canvas.h"

using namespace Kiln;
using testing::ElementsAre;

namespace {

// A phone whose screen a page covers.
class WebViewTest : public EngineTest {
protected:
    WebViewTest() {
        WebView::WaitsForPages = true;
        engine.AtFrameBegin([this] { input.Deliver(); });
        auto& canvas = engine.world.Make("canvas");
        canvas.AddComponent<Canvas>();
        auto& object = engine.world.Make("page", &canvas);
        object.transform.SetAnchors({.min = {0, 0}, .max = {1, 1}, .sizeDelta = {}});
        view = &object.AddComponent<WebView>();
        const auto note = [this](const std::string& what) {
            return [this, what](const std::string& text) {
                calls.push_back(what + text.substr(text.starts_with("file:") ? text.rfind('/') + 1 : 0));
            };
        };
        view->Open({.OnMessage = note(""),
                    .OnError = [this](const auto&) { calls.push_back("error"); },
                    .OnStarted = note("started "),
                    .OnLoaded = note("loaded "),
                    .OnHooked = note("hooked "),
                    .OnFailed = [this](const auto&) { calls.push_back("failed"); }},
                   "^otsdk://*");
        view->SetVisible(true);
    }
    ~WebViewTest() override { WebView::WaitsForPages = false; }

    std::string Write(const std::string& name, const std::string& body) {
        WriteFileWhole(folder.Path() + "/" + name, "<!DOCTYPE html><meta charset=utf-8><body>" + body);
        return "file://" + folder.Path() + "/" + name;
    }
    void Load(const std::string& address) {
        view->LoadURL(address);
        Frame();
    }
    // In pixels of a phone of 360 x 640.
    void Tap(float x, float y) {
        const Vector2 place{x * 1.5F, 960 - y * 1.5F};
        input.PressAt(place);
        input.ReleaseAt(place);
        Frame();
    }
    std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

    TemporaryFolder folder;
    Screen screen{engine, "assets", {540, 960}};
    Input input{[this](Vector2 position) { return screen.Hit(position); }};
    WebView* view = nullptr;
};

} // namespace

TEST_F(WebViewTest, PageAndGameTalk) {
    Load(Write("one.html",
               "<script>Kiln.call('hi ä'); answer = text => Kiln.call(text + innerWidth)</script>"));
    EXPECT_THAT(TakeCalls(), ElementsAre("started one.html", "hi ä", "loaded one.html"));
    view->EvaluateScript("answer('wide: ')");
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("wide: 360"));
}

TEST_F(WebViewTest, AFingerTouchesWhatItSees) {
    Write("two.html", "<script>onclick = () => history.back()</script>");
    Load(Write("one.html",
               R"(<style>a, input { position: absolute; width: 100px; height: 50px; left: 100px }</style>
        <a href=two.html style='top: 100px'>two</a>
        <input style='top: 200px' oninput='Kiln.call(value)'>
        <a href=https://example.com/ style='top: 300px'>out</a>
        <a href=otsdk://hook style='top: 400px'>hook</a>)"));
    TakeCalls();
    Tap(150, 225);
    input.TypeText("ä€");
    Frame();
    input.EraseBack();
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("ä", "ä€", "ä"));

    ApplicationFacts::Current().openLink = [this](const auto& link) { calls.push_back("opens " + link); };
    Tap(150, 325);
    Tap(150, 425);
    EXPECT_THAT(TakeCalls(), ElementsAre("opens https://example.com/", "hooked otsdk://hook"));

    EXPECT_FALSE(view->CanGoBack());
    Tap(150, 125);
    EXPECT_TRUE(view->CanGoBack());
    view->GoBack();
    Frame();
    EXPECT_THAT(TakeCalls(),
                ElementsAre("started two.html", "loaded two.html", "started one.html", "loaded one.html"));
}
