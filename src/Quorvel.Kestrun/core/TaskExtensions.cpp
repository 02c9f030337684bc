/*
 * Rethrows a stored exception so that its type can be caught: a cancellation ends silently, and
 * anything else goes to LoggerService with its context.
 */
#include "Quorvel.Kestrun/core/TaskExtensions.h"

#include "Quorvel.Kestrun/core/LoggerService.h"

namespace Quorvel::Kestrun {

void TaskExtensions::LogFailure(const std::string& context, const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const Kiln::CancelledError&) {
        return;
    } catch (...) {
        LoggerService::LogException(context, error);
    }
}

} // namespace Quorvel::Kestrun
