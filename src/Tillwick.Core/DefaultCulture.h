#pragma once

#include <locale.h>

namespace Quorvel {

// Number texts are always those of "en-GB": "." before decimals, "," between groups. Our own texts never look
// at the machine's settings; this keeps the C library's functions, and libraries that call them, to the same.
struct DefaultCulture {
    static void SetCultureInfoInCurrentThreadToEnglish() {
        // The C library's built-in culture has these number texts and needs no installed language.
        static const locale_t english = newlocale(LC_ALL_MASK, "C.UTF-8", nullptr);
        uselocale(english);
    }
};

} // namespace Quorvel
