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
           "\nExecStart=" + Quoted(Kiln::ProgramFolder() / "farm") + " --tell\n";
}

std::string Timer(const std::vector<Kiln::DateTime>& times) {
    std::string timer = "[Unit]\nDescription=When there is news from the farm of Tillwick\n\n"
                        "[Timer]\nPersistent=true\n";
    for (const auto time : times)
        timer += "OnCalendar=" + time.ToString("yyyy-MM-dd HH:mm:ss") + " UTC\n";
    return timer + "\n[Install]\nWantedBy=timers.target\n";
}

void RemoveFiles() {
    for (const auto* name : {timerName, serviceName})
        fs::remove(UnitFolder() / name);
}

void SetNow(const std::vector<Kiln::DateTime>& times) {
    if (fs::exists(UnitFolder() / timerName)) {
        Systemctl("disable");
        RemoveFiles();
    }
    if (times.empty()) return;
    Kiln::WriteFileQuickly(UnitFolder() / serviceName, Service());
    Kiln::WriteFileQuickly(UnitFolder() / timerName, Timer(times));
    if (Systemctl("enable")) return;
    RemoveFiles();
    Kiln::WriteLog(Kiln::LogLevel::Warning, "The farm can't send messages: no systemd runs for this user.");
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
