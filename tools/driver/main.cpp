#include "Kiln/base/Files.h"
#include "Kiln/base/FolderLock.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Player.h"
#include "Script.h"
#include "SharedState.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <SDL.h>

#include <csignal>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <new>
#include <optional>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Driver {

namespace {

struct Arguments {
    std::string script;
    std::string dataFolder;                                // empty: a temporary one
    std::string save;                                      // empty: what is in the data folder
    std::string backendFolder;                             // empty: in the data folder
    std::int64_t utcTicks = Kiln::ManualTime().UtcTicks(); // when the game begins
};

std::optional<Arguments> Read(const std::vector<std::string>& words) {
    Arguments arguments;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const bool hasNext = i + 1 < words.size();
        if (words[i] == "--data" && hasNext)
            arguments.dataFolder = words[++i];
        else if (words[i] == "--save" && hasNext)
            arguments.save = words[++i];
        else if (words[i] == "--backend" && hasNext)
            arguments.backendFolder = words[++i];
        else if (words[i] == "--date" && hasNext && Kiln::DateTime::TryParse(words[i + 1]))
            arguments.utcTicks = Kiln::DateTime::Parse(words[++i]).Ticks();
        else if (arguments.script.empty() && (words[i] == "-" || !words[i].starts_with("-")))
            arguments.script = words[i];
        else
            return std::nullopt;
    }
    return arguments.script.empty() ? std::nullopt : std::optional(arguments);
}

// Puts a readable save where the game looks for its own, accepts the terms, and makes the server forget the
// previous player.
void PlaceSave(const std::string& file, const std::string& dataFolder) {
    std::filesystem::remove_all(dataFolder + "/backend");
    const Quorvel::EncryptorImpl encryptor(
        Kiln::Settings(Kiln::Settings::DefaultPath()).Text("EncryptionKey"));
    Kiln::WriteFileWhole(dataFolder + Quorvel::Tillwick::SaveLoad::SAVE_FILE,
                         encryptor.Encrypt(Kiln::ReadFile(file)));
    Kiln::PreferencesStore preferences(dataFolder + "/preferences.txt");
    preferences.SetInt("AcceptedVersion", 1);
    preferences.Save();
}

// Ends the game when the driver is killed. Otherwise it would go on using the data folder.
void EndWhenDriverEnds(pid_t driver) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    if (getppid() != driver) std::_Exit(1); // the driver is gone
}

// Whether the error is about the game's server or about a clock that was set back. Scripts simulate both.
bool IsSimulated(const Kiln::LogEntry& entry) {
    const auto says = [&entry](std::string_view text) { return entry.text.find(text) != std::string::npos; };
    return says("Beacon server") || says("Wrong DateTime") ||
           (entry.level == Kiln::LogLevel::Error && says(Quorvel::Consts::TagKestrun));
}

// Runs the game until it ends. Returns the exit status.
int RunGame(Script& script, const std::string& dataFolder, const std::string& backendFolder,
            SharedState& state) {
    const Kiln::LogSink log([&](const Kiln::LogEntry& entry) {
        if (entry.level < Kiln::LogLevel::Error) return;
        std::fprintf(stderr, "%s: the game logs: %s\n", script.PlaceIn(state).c_str(), entry.text.c_str());
        if (!IsSimulated(entry)) state.hasFailed = true;
    });
    try {
        SetUpPhone(dataFolder);
        const auto subscription = Quorvel::Tillwick::TSVParser::parser().Broken.Subscribe(
            [](const std::string& fault) { Kiln::WriteLog(Kiln::LogLevel::Error, fault); });
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy"); // a clipboard, but no display
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        Player player(state, backendFolder);
        script.Play(player, state);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", script.PlaceIn(state).c_str(), error.what());
        return 1;
    }
}

// Plays the whole script, in a new process after each restart of the game. Returns the exit status.
int Play(Script& script, const std::string& dataFolder, const std::string& backendFolder,
         std::int64_t utcTicks) {
    void* shared =
        mmap(nullptr, sizeof(SharedState), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw Kiln::Error("There is no memory left.");
    auto& state = *new (shared) SharedState;
    state.utcTicks = utcTicks;
    const pid_t driver = getpid();
    for (;;) {
        state.startsAgain = false;
        const pid_t game = fork();
        if (game == 0) {
            EndWhenDriverEnds(driver);
            std::exit(RunGame(script, dataFolder, backendFolder, state));
        }
        int status = 0;
        waitpid(game, &status, 0);
        const bool wasKilled = state.startsAgain && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        if (WIFSIGNALED(status) && !wasKilled) {
            std::fprintf(stderr, "%s: the game crashed: %s\n", script.PlaceIn(state).c_str(),
                         strsignal(WTERMSIG(status)));
            return 1;
        }
        if (WIFEXITED(status) && WEXITSTATUS(status) != 0) return 1;
        if (!state.startsAgain) return state.hasFailed ? 1 : 0;
    }
}

} // namespace

} // namespace Driver

// Plays the game without a window, as a script says.
int main(int count, char** words) {
    setenv("LC_ALL", "C", false); // without LC_ALL, the phone is American on every computer
    const auto arguments = Driver::Read({words + 1, words + count});
    if (!arguments) {
        std::fprintf(stderr, "Usage: ./drive SCRIPT [--data FOLDER] [--save FILE.json] [--backend FOLDER] "
                             "[--date 2030-03-01T12:00:00Z]\n"
                             "With - for SCRIPT, it reads commands from standard input and answers each.\n");
        return 1;
    }
    try {
        Driver::Script script(arguments->script);
        std::optional<Kiln::TemporaryFolder> temporary;
        if (arguments->dataFolder.empty()) temporary.emplace();
        const std::string dataFolder = temporary ? temporary->Path() : arguments->dataFolder;
        const Kiln::FolderLock lock(dataFolder);
        if (!lock.IsHeld()) throw Kiln::Error("Another game is running with the data in " + dataFolder);
        if (!arguments->save.empty()) Driver::PlaceSave(arguments->save, dataFolder);
        // The game tells the saves of two phones apart by the time, so their clocks must differ.
        const auto clockError = temporary ? 0 : std::hash<std::string>()(dataFolder) % Kiln::ticksPerSecond;
        return Driver::Play(script, dataFolder, arguments->backendFolder,
                            arguments->utcTicks + static_cast<std::int64_t>(clockError));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
