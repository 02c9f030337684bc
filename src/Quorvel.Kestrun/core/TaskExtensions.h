#pragma once

#include "Kiln/tasks/Task.h"

#include <string>

namespace Quorvel::Kestrun::TaskExtensions {

// Writes the error of a task to the SDK's log; a cancelled one ends quietly.
void LogFailure(const std::string& context, const std::exception_ptr& error);

// Lets a task run by itself. An error is logged with the context as its text.
template <class T> void Forget(const Kiln::Task<T>& task, std::string context) {
    Kiln::WhenDone<T>(task, [context = std::move(context)](const Kiln::Task<T>& done) {
        if (done.HasFailed()) LogFailure(context, done.Error());
    });
}

} // namespace Quorvel::Kestrun::TaskExtensions
