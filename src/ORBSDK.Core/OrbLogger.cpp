/*
 * Sends information lines to Kiln's log and appends session lines to a text file, which is emptied
 * once per run.
 */
#include "ORBSDK.Core/OrbLogger.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"

#include <fstream>

namespace Quorvel::OrbLogger {

void Log(const Debug::Text& message) { Kiln::WriteLog(Kiln::LogLevel::Information, message.Text()); }

void LogToEditorSessionFile(std::string_view message) {
    static std::string sessionFilePath; // empty until the file has been started
    try {
        const auto path = Kiln::ApplicationFacts::Current().dataPath + "/Logs/SessionLog.txt";
        // If this throws, sessionFilePath stays empty and the next call tries to start the file
        // again.
        if (sessionFilePath.empty()) Kiln::WriteFileWhole(path, "");
        sessionFilePath = path;
        std::ofstream file(path, std::ios::app);
        // The flush makes a failed write show up in this check, not unnoticed when the file
        // closes.
        if (!(file << '\n' << message << std::flush)) throw Kiln::IOError("Can't write " + path + ".");
    } catch (const std::exception& error) {
        LogWarningFormat("Session log write failed: {0}\nMessage: {1}", error.what(), message);
    }
}

} // namespace Quorvel::OrbLogger
