/*
 * Answers both requests with the dataPath of the current application facts, so internal and
 * external files share one folder.
 */
#include "Tillwick.Game/save/AndroidFilePaths.h"

#include "Kiln/base/ApplicationFacts.h"

namespace Quorvel::Tillwick {

const std::string& AndroidFilePaths::GetInternalSavePath() {
    return Kiln::ApplicationFacts::Current().dataPath;
}

const std::string& AndroidFilePaths::GetExternalSavePath() {
    return Kiln::ApplicationFacts::Current().dataPath;
}

} // namespace Quorvel::Tillwick
