#pragma once

#include <locale.h>

namespace Quorvel {

// Number texts are always those of "en-GB": "." before decimals, "," between groups. Our own texts never look
// at the machine's settings; this keeps the C library's functions, and libraries that call them, to the same.
struct DefaultCulture {
    // The C library's built-in culture has the number texts of "en-GB" and needs no installed language.
    static inline const locale_t CultureInfoEN = newlocale(LC_ALL_MASK, "C.UTF-8", nullptr);

    static void SetCultureInfoInCurrentThread(locale_t ci) { uselocale(ci); }
    static void SetCultureInfoInCurrentThreadToEnglish() { SetCultureInfoInCurrentThread(CultureInfoEN); }
};

} // namespace Quorvel
