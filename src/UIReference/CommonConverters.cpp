#include "UIReference/CommonConverters.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"

namespace Quorvel {

void CommonConverters::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CommonConverters>(info)
        .Converter("ConvertToString", &CommonConverters::ConvertToString)
        .Converter("ConvertMoneyToString", &CommonConverters::ConvertMoneyToString)
        .Converter("Invert", &CommonConverters::Invert);
}

Kiln::Stream<std::string>
CommonConverters::ConvertMoneyToString(const Kiln::Stream<BigDouble>& amounts) const {
    return amounts.Map([](BigDouble amount) { return PlayerNumbers::Amount(amount); });
}

} // namespace Quorvel
