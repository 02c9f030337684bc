#pragma once

#include "Kiln/tasks/Task.h"

#include <string>

namespace Quorvel::Kestrun::TaskExtensions {

// Logs the error of a task, unless the task was cancelled.
void LogFailure(const std::string& context, const std::exception_ptr& error);

// Lets a task run without waiting for it. Logs its error with this context.
template <class T> void Forget(const Kiln::Task<T>& task, std::string context) {
    Kiln::WhenDone<T>(task, [context = std::move(context)](const Kiln::Task<T>& done) {
        if (done.HasFailed()) LogFailure(context, done.Error());
    });
}

} // namespace Quorvel::Kestrun::TaskExtensions
