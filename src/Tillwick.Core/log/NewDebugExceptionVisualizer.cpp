/*
 * Describes the component's Content field to Kiln and tells uncaught errors from reported ones in
 * the log.
 */
#include "Tillwick.Core/log/NewDebugExceptionVisualizer.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<NewDebugExceptionVisualizer> listed;

void NewDebugExceptionVisualizer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NewDebugExceptionVisualizer>(info).Field("Content", &NewDebugExceptionVisualizer::_content);
}

bool NewDebugExceptionVisualizer::IsFatalException(std::string_view condition, std::string_view stackTrace,
                                                   Kiln::LogLevel type) {
    // Either mark of a NonFatalException, at the start of the text or in the stack trace, makes
    // the entry non-fatal.
    return type == Kiln::LogLevel::Exception && !condition.starts_with("NonFatalException") &&
           stackTrace.find("Rethrow as NonFatalException") == std::string_view::npos;
}

} // namespace Quorvel
