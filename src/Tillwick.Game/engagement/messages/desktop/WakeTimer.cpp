#include "Tillwick.Game/engagement/messages/desktop/WakeTimer.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/ProgramFolder.h"

#include <fcntl.h>
#include <filesystem>
#include <future>
#include <spawn.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace Quorvel::Tillwick::WakeTimer {

namespace {

namespace fs = std::filesystem;

constexpr const char* timerName = "tillwick-messages.timer";
constexpr const char* serviceName = "tillwick-messages.service";

fs::path UnitFolder() { return fs::path(Kiln::SettingsFolder()).parent_path() / "systemd/user"; }

// With this link, the user's systemd starts the timer at each login.
fs::path LinkToTimer() { return UnitFolder() / "timers.target.wants" / timerName; }

// Returns whether the command succeeded.
bool Systemctl(const char* order) {
    const char* arguments[] = {"systemctl", "--user", "--now", order, timerName, nullptr};
    posix_spawn_file_actions_t quietly;
    posix_spawn_file_actions_init(&quietly);
    for (const int output : {STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&quietly, output, "/dev/null", O_WRONLY, 0);
    pid_t process = 0;
    const int error =
        posix_spawnp(&process, arguments[0], &quietly, nullptr, const_cast<char* const*>(arguments), environ);
    posix_spawn_file_actions_destroy(&quietly);
    int status = 0;
    return error == 0 && waitpid(process, &status, 0) == process && status == 0;
}

// Quotes any text for a unit file.
std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '"' || c == '\\') quoted += '\\';
        if (c == '%') quoted += '%';
        quoted += c;
    }
    return quoted + '"';
}

// Doesn't use the running program's own path, which is lost when an update replaces the file.
std::string Service() {
    return "[Unit]\nDescription=A message from the farm of Tillwick\n\n"
           "[Service]\nType=oneshot\n"
           "Environment=" +
           Quoted("XDG_DATA_HOME=" + fs::path(Kiln::DataFolder()).parent_path().string()) +
           // The dash keeps the service from failing after the game has been removed.
           "\nExecStart=-" + Quoted(Kiln::ProgramFolder() / "farm") + " --tell\n";
}

std::string Timer(const std::vector<Kiln::DateTime>& times) {
    std::string timer = "[Unit]\nDescription=When there is news from the farm of Tillwick\n\n"
                        "[Timer]\nPersistent=true\n";
    for (const auto time : times)
        timer += "OnCalendar=" + time.ToString("yyyy-MM-dd HH:mm:ss") + " UTC\n";
    return timer + "\n[Install]\nWantedBy=timers.target\n";
}

void RemoveFiles() {
    for (const auto& file : {LinkToTimer(), UnitFolder() / timerName, UnitFolder() / serviceName})
        fs::remove(file);
}

void SetNow(const std::vector<Kiln::DateTime>& times) {
    if (fs::exists(UnitFolder() / timerName)) Systemctl("disable");
    RemoveFiles();
    if (times.empty()) return;
    Kiln::WriteFileQuickly(UnitFolder() / serviceName, Service());
    Kiln::WriteFileQuickly(UnitFolder() / timerName, Timer(times));
    // systemctl also makes this link, but may fail to do so during a shutdown.
    fs::create_directories(LinkToTimer().parent_path());
    fs::create_symlink(UnitFolder() / timerName, LinkToTimer());
    if (Systemctl("enable")) return;
    Kiln::WriteLog(Kiln::LogLevel::Warning,
                   "The farm can't send messages yet: systemd hasn't started their timer.");
}

} // namespace

// One call after the other. The program doesn't end before the last is done.
void Set(const std::vector<Kiln::DateTime>& times) {
    static std::future<void> last;
    last = std::async(std::launch::async, [before = std::move(last), times] {
        if (before.valid()) before.wait();
        Kiln::RunSafely("the timer for messages", [&] { SetNow(times); });
    });
}

} // namespace Quorvel::Tillwick::WakeTimer
