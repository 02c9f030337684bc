#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Game/boot/StartGame.h"

#include <functional>

namespace Quorvel::Tillwick {

// The whole game as it is shipped, without a window, for a new player. It has started when this object is
// there.
class RunningGame {
public:
    // A new player's, unless the function puts files into the data folder.
    explicit RunningGame(const std::function<void()>& prepare = nullptr) {
        if (prepare) prepare();
        phone.engine.scenes.Load("Preloader");
        Wait(8);
    }
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;

    void Wait(double seconds) { time.Play(phone.engine, seconds); }
    // Waits for a second, and answers whether anything asked for the screen to be drawn anew.
    bool IsRedrawn() {
        Kiln::TakeRedrawRequest();
        Kiln::TakeIdleRedrawRequest();
        Wait(1);
        const bool isAsked = Kiln::TakeRedrawRequest();
        return Kiln::TakeIdleRedrawRequest() || isAsked;
    }
    // A service of the farm that is shown.
    template <class T> T& Get() const { return phone.engine.scenes.SceneContainer()->Get<T>(); }

private:
    // Put back when the game has ended, which saves once more.
    struct FactsOfTheTest {
        ~FactsOfTheTest() { Kiln::ApplicationFacts::Current() = before; }
        const Kiln::ApplicationFacts before = Kiln::ApplicationFacts::Current();
    };
    const FactsOfTheTest _facts;
    const Kiln::TemporaryFolder _folder;
    const int _setUp = (SetUpGame(_folder.Path()), 0);

public:
    Kiln::ManualTime time;
    Kiln::Phone phone{{540, 960}, std::nullopt, time.Source()};
};

} // namespace Quorvel::Tillwick
