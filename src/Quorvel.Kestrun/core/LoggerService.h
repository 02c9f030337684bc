#pragma once

#include "Kiln/streams/Subscription.h"

#include <exception>
#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Kestrun {

class ISdkScheduler;
struct LogEventArgs;

// The SDK's log. Passes every line to the game. Lines must not contain tokens or private ids.
class LoggerService {
public:
    enum class LogLevel { Debug, Info, Warning, Error, Exception, DiagnosticException };
    using Listener = std::function<void(const LogEventArgs&)>;

    // Whether details are logged too.
    static inline bool Verbose = false;

    static void Log(std::string message);
    static void LogDebug(std::string message);
    static void LogWarning(std::string message);
    static void LogError(std::string message);
    static void LogException(std::string message, const std::exception_ptr& exception);
    static void LogDiagnosticException(const std::exception_ptr& exception);
    static void LogVerbose(std::string message);

    // Calls the listener with every line. Ignores exceptions from it.
    static Kiln::Subscription OnLogEvent(Listener listener);

    // Call this on the main thread, which then also receives the lines of other threads. Without a scheduler,
    // listeners run on the thread that logs.
    static void RegisterMainThreadScheduler(std::shared_ptr<ISdkScheduler> scheduler);
    // Does nothing if another scheduler has been registered since.
    static void UnregisterMainThreadScheduler(const std::shared_ptr<ISdkScheduler>& scheduler);
};

struct LogEventArgs {
    std::string Message;
    std::exception_ptr ExtraData; // the exception, for the two exception levels
    LoggerService::LogLevel Level;
};

} // namespace Quorvel::Kestrun
