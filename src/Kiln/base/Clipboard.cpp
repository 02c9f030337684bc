/*
 * Reads the clipboard through SDL and frees the text that SDL allocated.
 */
#include "Kiln/base/Clipboard.h"

#include <SDL.h>

#include <memory>

namespace Kiln {

std::string ReadClipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

} // namespace Kiln
