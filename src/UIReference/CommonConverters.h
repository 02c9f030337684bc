#pragma once

#include "Kiln/objects/Value.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {

// The converters that scene files name without a component.
class CommonConverters {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Converts any values to texts.
    Kiln::Stream<std::string> ConvertToString(const Kiln::Value& stream) const { return stream.Texts(); }
    // Writes amounts of money as players see them: "12.3K".
    Kiln::Stream<std::string> ConvertMoneyToString(const Kiln::Stream<BigDouble>& amounts) const;
    Kiln::Stream<bool> Invert(const Kiln::Stream<bool>& source) const {
        return source.Map(std::logical_not<bool>());
    }
};

} // namespace Quorvel
