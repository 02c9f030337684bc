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

    // The texts of any values.
    Kiln::Stream<std::string> ConvertToString(const Kiln::Value& stream) const { return stream.Texts(); }
    // Amounts of money, as players read them: "12.3K".
    Kiln::Stream<std::string> ConvertMoneyToString(const Kiln::Stream<BigDouble>& amounts) const;
    Kiln::Stream<bool> Invert(const Kiln::Stream<bool>& source) const {
        return source.Map(std::logical_not<bool>());
    }
};

} // namespace Quorvel
