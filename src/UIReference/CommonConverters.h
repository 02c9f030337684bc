#pragma once

#include "Kiln/objects/Value.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {

// The converters that scene files name without a component.
class CommonConverters {
public:
    static void Describe(Kiln::ClassInfo& info);

    // The texts of any values.
    Kiln::Stream<std::string> ConvertToString(const Kiln::Value& stream) const { return stream.Texts(); }
    Kiln::Stream<bool> Invert(const Kiln::Stream<bool>& source) const {
        return source.Map(std::logical_not<bool>());
    }
};

} // namespace Quorvel
