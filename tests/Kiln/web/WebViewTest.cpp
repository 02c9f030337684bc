/*
 * Opens real pages in a web view and compares what it reports to the game. Pages are written to a
 * temporary folder, taps and text go in through the input, and the view's callbacks add a line
 * each to one list, which a test takes and empties. The later tests break things on purpose: they
 * try to connect to a local port, name a wrong program, hang a page, or kill a process and watch
 * what is left.
 */
#include "Kiln/web/WebView.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/canvas/Canvas.h"

#include <arpa/inet.h>
#include <csignal>
#include <filesystem>
#include <poll.h>
#include <regex>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Kiln;
using testing::ElementsAre;

namespace {

// A phone with a page over the whole screen.
class WebViewTest : public EngineTest {
protected:
    WebViewTest() {
        // Both settings are static and outlast a test. The destructor takes back the first; the
        // second is set anew here because one test lowers it to 1.
        WebView::WaitsForPages = true;
        WebView::LongestSilence = 60; // in seconds: the machine may be busy
        // Taps and text are handed over at the start of a frame, so they need a Frame after them
        // to take effect.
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
        // The last argument is the pattern of addresses that go to OnHooked instead of being
        // loaded.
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

    // Pages share one folder, so they can link to each other by name alone. The charset is needed
    // for letters such as ä in the tests.
    std::string Write(const std::string& name, const std::string& body) {
        WriteFileWhole(folder.Path() + "/" + name, "<!DOCTYPE html><meta charset=utf-8><body>" + body);
        return "file://" + folder.Path() + "/" + name;
    }
    void Load(const std::string& address) {
        view->LoadURL(address);
        Frame();
    }
    // In pixels from the upper left corner of a 360 x 640 screen.
    void Tap(float x, float y) {
        // The screen is 540 x 960 with y pointing up, hence the factor 540 / 360 = 1.5 and the
        // flip: a tap at (150, 225) lands at (225, 622.5).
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

// Listens on this machine, to see whether anything connects.
class Port {
public:
    Port() {
        // The port is left at zero, which lets the system pick a free one. getsockname then tells
        // which.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 10);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        number = std::to_string(ntohs(address.sin_port));
    }
    ~Port() { close(_socket); }

    bool WasCalled() const {
        pollfd call{_socket, POLLIN, 0};
        // A listening socket becomes readable when a connection waits to be accepted. Nothing here
        // accepts, so an earlier attempt still shows. The time limit of 0 makes poll return at
        // once.
        return poll(&call, 1, 0) > 0;
    }

    std::string number;

private:
    int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

} // namespace

TEST_F(WebViewTest, PageAndGameExchangeMessages) {
    Load(
        Write("one.html", "<b id=text>text</b><script>width = text.offsetWidth; Kiln.call('hi ä')</script>"));
    // The message comes between the two events because the script runs while the page is still
    // being read.
    EXPECT_THAT(TakeCalls(), ElementsAre("started one.html", "hi ä", "loaded one.html"));
    for (const int percent : {100, 200}) {
        view->SetTextZoom(percent);
        // Zoom changes the text and not the page: the width stays at 540 / 1.5 = 360, while the
        // text measures twice its first width at 200 percent.
        view->EvaluateScript("Kiln.call(innerWidth + ' ' + Math.round(text.offsetWidth / width))");
        Frame();
    }
    EXPECT_THAT(TakeCalls(), ElementsAre("360 1", "360 2"));
}

TEST_F(WebViewTest, TapsAndTextReachThePage) {
    const LogSink log;
    // This page clicks on a link to a missing file as soon as it is read, which gives the "error"
    // and the warning expected at the end.
    Write("two.html", "<a id=gone href=gone.html>gone</a><script>gone.click()</script>");
    Load(Write("one.html",
               R"(<style>a, input { position: absolute; width: 100px; height: 50px; left: 100px }</style>
        <a href=two.html style='top: 100px'>two</a>
        <input style='top: 200px' oninput='Kiln.call(value)'>
        <a href=https://example.com/ style='top: 300px'>out</a>
        <a href=otsdk://hook style='top: 400px'>hook</a>)"));
    TakeCalls();
    // Each element is 100 wide, 50 high and starts at x = 100, so x = 150 and its top plus 25 is
    // its middle.
    Tap(150, 225);
    input.TypeText("ä€");
    Frame();
    input.EraseBack();
    Frame();
    // One message for each character typed or erased. The € has three bytes in UTF-8 but goes in
    // one step.
    EXPECT_THAT(TakeCalls(), ElementsAre("ä", "ä€", "ä"));

    ApplicationFacts::Current().openLink = [this](const auto& link) { calls.push_back("opens " + link); };
    Tap(150, 325);
    Tap(150, 425);
    EXPECT_THAT(TakeCalls(), ElementsAre("opens https://example.com/", "hooked otsdk://hook"));

    // Neither the outside link nor the hooked one has moved the page, so there is nothing to go
    // back to.
    EXPECT_FALSE(view->CanGoBack());
    Tap(150, 125);
    EXPECT_TRUE(view->CanGoBack());
    view->GoBack();
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("started two.html", "loaded two.html", "error", "started one.html",
                                         "loaded one.html"));
    EXPECT_TRUE(log.Has(LogLevel::Warning, "/gone.html"));
}

TEST_F(WebViewTest, ASlideMovesThePageAndLaysItOutOnce) {
    // 960 is the full height, so the page starts wholly below the screen. It is already laid out
    // for its final place, (960 - 330) / 1.5 = 420 high.
    view->SetTopMargin(960);
    view->FitBelow(330);
    Load(Write("one.html",
               R"(<style>body { margin: 0 }</style><button style='width: 100%; height: 50px'>button</button>
        <script>
            onresize = () => Kiln.call('height ' + innerHeight);
            onclick = event => Kiln.call('click ' + event.clientY);
        </script>)"));
    TakeCalls();
    // Must hit nothing: the page isn't on the screen yet.
    Tap(180, 630);
    for (const double margin : {600.0, 450.0, 330.0}) {
        view->SetTopMargin(margin);
        Frame();
    }
    // 330 / 1.5 = 220, so the page gets the click at 240 - 220 = 20. The three moves before it
    // must cause no resize.
    Tap(180, 240); // the page begins at 220
    view->FitBelow(480);
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("click 20"));
    view->SetTopMargin(480);
    Frame();
    // (960 - 480) / 1.5 = 320, reported once, when the page arrives at its new place.
    EXPECT_THAT(TakeCalls(), ElementsAre("height 320"));
}

TEST_F(WebViewTest, NothingReachesTheWeb) {
    const Port port;
    // Tries many ways to connect. The three that report their end are awaited, whether they
    // succeed or fail, and only then comes the message. It would not come if submitting the form
    // had replaced the page.
    const std::string page = R"(<script>const address = '//localhost:PORT/'</script>
        <link rel=preconnect href=http://localhost:PORT><link rel=stylesheet href=http://localhost:PORT/a.css>
        <img src=http://127.0.0.1:PORT/a.png><iframe src=http://localhost:PORT></iframe>
        <script src=http://localhost:PORT/a.js></script>
        <form id=form action=http://localhost:PORT method=post></form>
        <script>
            const ends = [fetch('http:' + address, {mode: 'no-cors'}),
                          new Promise(done => new WebSocket('ws:' + address).onerror = done),
                          new Promise(done => new EventSource('http:' + address).onerror = done)];
            navigator.sendBeacon('http:' + address, 'text');
            form.submit();
            Promise.allSettled(ends).then(() => Kiln.call('tried all, and ' + typeof RTCPeerConnection));
        </script>)";
    Load(Write("one.html", std::regex_replace(page, std::regex("PORT"), port.number)));
    // Gives the page at least 5 seconds, 500 times 10 ms, as its attempts end in their own time.
    for (int i = 0; i < 500 && std::ranges::count(calls, "tried all, and undefined") == 0; ++i) {
        usleep(10'000);
        Frame();
    }
    EXPECT_THAT(TakeCalls(), testing::Contains("tried all, and undefined"));
    EXPECT_FALSE(port.WasCalled());
}

TEST_F(WebViewTest, APageThatCannotLoadFails) {
    const auto page = Write("one.html", "");
    const std::string program = PageProgram::Path();
    // A program that doesn't exist, one that ends at once, and the right one with a missing page.
    const std::array<std::pair<std::string, std::string>, 3> cases = {
        {{"no program", page}, {"/bin/false", page}, {program, "file:///no/page.html"}}};
    for (const auto& [path, address] : cases) {
        PageProgram::Path() = path;
        // A failed page hides its view, so each round has to show it again.
        view->SetVisible(true);
        Load(address);
        EXPECT_THAT(TakeCalls(), ElementsAre("failed")) << path << " " << address;
        EXPECT_FALSE(view->IsVisible());
    }
    // The path is shared by all views, so later tests need the old one back.
    PageProgram::Path() = program;
}

TEST_F(WebViewTest, APageThatHangsHasFailed) {
    Load(Write("one.html", ""));
    TakeCalls();
    // Lowered only now, so that a slow start of the page isn't taken for a hang.
    WebView::LongestSilence = 1;
    view->EvaluateScript("while (true);");
    Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("failed"));
}

TEST_F(WebViewTest, APageWhoseProcessEndsHasFailed) {
    Load(Write("one.html", ""));
    TakeCalls();
    // Lists the children started by the main thread; stoi reads the first, which has to be the
    // page program.
    const pid_t program = std::stoi(ReadFile(fmt::format("/proc/self/task/{}/children", getpid())));
    for (const auto& each : std::filesystem::directory_iterator("/proc")) {
        const pid_t process = std::atoi(each.path().filename().c_str());
        // Entries without a number, such as "self", give 0 and are skipped. The page program leads
        // a process group of its own, so the group tells its helpers from those of other programs.
        // The name in comm ends with a line break.
        if (process > 0 && getpgid(process) == program && ReadFile(each.path() / "comm") == "WPEWebProcess\n")
            kill(process, SIGKILL);
    }
    for (int i = 0; i < 500 && calls.empty(); ++i) {
        usleep(10'000);
        Frame();
    }
    EXPECT_THAT(TakeCalls(), ElementsAre("failed"));
}

TEST_F(WebViewTest, ThePageProgramEndsWithItsGame) {
    const auto page = Write("one.html", "<script>Kiln.call('hangs'); while (true);</script>");
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    // The child plays the game: it starts the page program, waits until the page hangs, reports
    // through the pipe and sleeps until it is killed.
    const pid_t game = fork();
    if (game == 0) {
        PageProgram program;
        program.Channel().Send("load " + page);
        while (program.Channel().Receive() != "message hangs")
            usleep(1000);
        write(ready[1], "!", 1);
        pause();
    }
    char sign = 0;
    // Blocks until the child has written its sign, so the page program exists and its page is busy
    // by then.
    read(ready[0], &sign, 1);
    const auto children = fmt::format("/proc/{0}/task/{0}/children", game);
    const pid_t program = std::stoi(ReadFile(children));
    // SIGKILL lets no destructor run, so the page program has to notice the end of its game by
    // itself.
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    // Signal 0 only asks whether anything is left in the program's process group. It gets about 3
    // seconds to go.
    for (int i = 0; i < 300 && kill(-program, 0) == 0; ++i)
        usleep(10'000);
    EXPECT_NE(kill(-program, 0), 0);
}
