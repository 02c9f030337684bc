/*
 * Registers the converters under the names that scene files use. Six names lead to the same
 * function, since a Value gives its texts whatever type it holds. Money has its own converter,
 * which formats each amount of the stream through PlayerNumbers.
 */
#include "UIReference/CommonConverters.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"

namespace Quorvel {

void CommonConverters::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CommonConverters> names(info);
    for (const char* name : {"ConvertToString", "ConvertObjectToString", "ConvertFloatToString",
                             "ConvertIntToString", "ConvertLongToString", "ConvertBoolToString"})
        names.Converter(name, &CommonConverters::ConvertToString);
    names.Converter("ConvertMoneyToString", &CommonConverters::ConvertMoneyToString)
        .Converter("Invert", &CommonConverters::Invert);
}

Kiln::Stream<std::string>
CommonConverters::ConvertMoneyToString(const Kiln::Stream<BigDouble>& amounts) const {
    return amounts.Map([](BigDouble amount) { return PlayerNumbers::Amount(amount); });
}

} // namespace Quorvel
