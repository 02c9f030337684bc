#pragma once

#include <locale.h>

namespace Quorvel {

// Numbers are always written as in "en-GB": "." before decimals, "," between groups. Our own functions ignore
// the machine's settings anyway. This makes the C library, and libraries that use it, do the same.
struct DefaultCulture {
    // The C library's built-in locale writes numbers as in "en-GB" and needs no installed language.
    static inline const locale_t CultureInfoEN = newlocale(LC_ALL_MASK, "C.UTF-8", nullptr);

    static void SetCultureInfoInCurrentThread(locale_t ci) { uselocale(ci); }
    static void SetCultureInfoInCurrentThreadToEnglish() { SetCultureInfoInCurrentThread(CultureInfoEN); }
};

} // namespace Quorvel
