#include "UIReference/CommonConverters.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

void CommonConverters::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CommonConverters>(info)
        .Converter("ConvertToString", &CommonConverters::ConvertToString)
        .Converter("Invert", &CommonConverters::Invert);
}

} // namespace Quorvel
