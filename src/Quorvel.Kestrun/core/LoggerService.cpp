#include "Quorvel.Kestrun/core/LoggerService.h"

#include "Kiln/base/Error.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"

#include <mutex>
#include <thread>
#include <vector>

namespace Quorvel::Kestrun {

namespace {

using SharedListener = std::shared_ptr<const LoggerService::Listener>;

std::mutex mutex; // guards the variables below: other threads log too
std::vector<SharedListener> listeners;
std::shared_ptr<ISdkScheduler> mainThreadScheduler;
std::thread::id mainThread;

void Deliver(const LogEventArgs& entry) {
    std::vector<SharedListener> receivers;
    {
        const std::scoped_lock lock(mutex);
        receivers = listeners;
    }
    for (const auto& receiver : receivers) {
        try {
            (*receiver)(entry);
        } catch (...) {
            // An error in a listener must not reach the code that logs, and there is no other log for it.
        }
    }
}

void Dispatch(LogEventArgs entry) {
    std::shared_ptr<ISdkScheduler> scheduler;
    {
        const std::scoped_lock lock(mutex);
        if (std::this_thread::get_id() != mainThread) scheduler = mainThreadScheduler;
    }
    if (!scheduler) return Deliver(entry);
    scheduler->ScheduleDelayed([entry = std::move(entry)] { Deliver(entry); }, {});
}

} // namespace

void LoggerService::Log(std::string message) { Dispatch({std::move(message), nullptr, LogLevel::Info}); }

void LoggerService::LogDebug(std::string message) {
    Dispatch({std::move(message), nullptr, LogLevel::Debug});
}

void LoggerService::LogWarning(std::string message) {
    Dispatch({std::move(message), nullptr, LogLevel::Warning});
}

void LoggerService::LogError(std::string message) {
    Dispatch({std::move(message), nullptr, LogLevel::Error});
}

void LoggerService::LogException(std::string message, const std::exception_ptr& exception) {
    Dispatch({std::move(message), exception, LogLevel::Exception});
}

void LoggerService::LogDiagnosticException(const std::exception_ptr& exception) {
    Dispatch({Kiln::ErrorMessage(exception), exception, LogLevel::DiagnosticException});
}

void LoggerService::LogVerbose(std::string message) {
    if (Verbose) Log(std::move(message));
}

Kiln::Subscription LoggerService::OnLogEvent(Listener listener) {
    const auto shared = std::make_shared<const Listener>(std::move(listener));
    const std::scoped_lock lock(mutex);
    listeners.push_back(shared);
    return Kiln::Subscription([shared] {
        const std::scoped_lock lock(mutex);
        std::erase(listeners, shared);
    });
}

void LoggerService::RegisterMainThreadScheduler(std::shared_ptr<ISdkScheduler> scheduler) {
    const std::scoped_lock lock(mutex);
    mainThread = std::this_thread::get_id();
    mainThreadScheduler = std::move(scheduler);
}

void LoggerService::UnregisterMainThreadScheduler(const std::shared_ptr<ISdkScheduler>& scheduler) {
    const std::scoped_lock lock(mutex);
    if (mainThreadScheduler != scheduler) return;
    mainThreadScheduler = nullptr;
    mainThread = {};
}

} // namespace Quorvel::Kestrun
