#pragma once

#include <locale.h>

namespace Quorvel {

// Makes the C library, and libraries that use it, write "." before decimals in the current thread, whatever
// the machine's language. Our own functions (Kiln/base/NumberText.h) always do.
struct DefaultCulture {
    // A locale that every Debian has, whatever languages are installed. It writes no "," between groups.
    static inline const locale_t CultureInfoEN = newlocale(LC_ALL_MASK, "C.UTF-8", nullptr);

    static void SetCultureInfoInCurrentThread(locale_t ci) { uselocale(ci); }
    static void SetCultureInfoInCurrentThreadToEnglish() { SetCultureInfoInCurrentThread(CultureInfoEN); }
};

} // namespace Quorvel
