#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/phone/Phone.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <cstdio>
#include <functional>
#include <utility>

namespace Quorvel::Tillwick {

// Encrypts a save, and puts it where the game looks for its own.
inline void PlaceSave(const std::string& json) {
    const EncryptorImpl encryptor(Kiln::Settings(Kiln::Settings::DefaultPath()).Text("EncryptionKey"));
    Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE, encryptor.Encrypt(json));
}

// Places the save of a new farm whose player has completed the tutorial.
inline void SkipTutorial() {
    PlaceSave(R"({"PlayerId": "old hand", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
                  "Level": 6, "Experience": 450, "PlayerGoalStep": "13",
                  "NoAds": {"AutoShow": {"LastAutoShownUtc": 3000000000000000000}}})");
}

// Stores a table that replaces the shipped one in a game that starts later.
inline void StoreTable(const std::string& name, const std::string& text) {
    StringCache(Kiln::Settings(Kiln::Settings::DefaultPath())).Cache("Config/" + name, text);
}

// Runs the whole shipped game without a window, on an American phone whose new player has accepted the terms.
// The constructor returns when the game has started. It prints the first error that the start has logged,
// such as a bad cell of a table, because a test that fails for this reason may not show it.
class RunningGame {
public:
    // Calls the function first, which may write files into the data folder and change the phone.
    explicit RunningGame(const std::function<void()>& prepare = nullptr) {
        phone.preferences.SetInt("AcceptedVersion", 1);
        Kiln::ApplicationFacts::Current().systemLocale = "en_US";
        Kiln::ApplicationFacts::Current().systemLanguage = "English";
        if (prepare) prepare();
        bool hasFailed = false;
        const Kiln::LogSink log([&](const Kiln::LogEntry& entry) {
            if (entry.level >= Kiln::LogLevel::Error && !std::exchange(hasFailed, true))
                std::fprintf(stderr, "While the game started: %s\n", entry.text.c_str());
        });
        phone.engine.scenes.Load("Preloader");
        Wait(8);
    }
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;

    void Wait(double seconds) { time.Play(phone.engine, seconds); }
    // Waits for a second. Returns whether anything requested a redraw.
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
    // Restored last, because the game saves once more when it ends.
    struct FactsOfTheTest {
        ~FactsOfTheTest() { Kiln::ApplicationFacts::Current() = before; }
        const Kiln::ApplicationFacts before = Kiln::ApplicationFacts::Current();
    };
    const FactsOfTheTest _facts;
    const Kiln::TemporaryFolder _folder;
    const int _setUp = (UseServerInside(), SetUpGame(_folder.Path()), 0);

public:
    Kiln::ManualTime time;

private:
    std::unique_ptr<Kestrun::Local::Transport> _network = MakeNetwork(time.Source());

public:
    Kestrun::Local::Transport& network = *_network;
    Kiln::Phone phone{{540, 960}, std::nullopt, time.Source(), std::move(_network)};
};

} // namespace Quorvel::Tillwick
