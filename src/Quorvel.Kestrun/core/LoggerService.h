#pragma once

#include "Kiln/streams/Subscription.h"

#include <exception>
#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Kestrun {

class ISdkScheduler;
struct LogEventArgs;

// The SDK's log. Every line goes to the game, which decides what becomes of it. Tokens and private ids have
// no place in it.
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

    // Calls the function with every line. What it throws is dropped.
    static Kiln::Subscription OnLogEvent(Listener listener);

    // From now on the lines of other threads are handed to this one, the main thread. Without a scheduler
    // they arrive where they were written.
    static void RegisterMainThreadScheduler(std::shared_ptr<ISdkScheduler> scheduler);
    // Does nothing when another one has been registered since.
    static void UnregisterMainThreadScheduler(const std::shared_ptr<ISdkScheduler>& scheduler);
};

struct LogEventArgs {
    std::string Message;
    std::exception_ptr ExtraData; // of the two levels for exceptions
    LoggerService::LogLevel Level;
};

} // namespace Quorvel::Kestrun
