#pragma once

#include "Kiln/objects/Vector.h"

#include <string>
#include <vector>

namespace Kiln {
class WebView;
}

namespace Driver {

// Something visible on a web page: a button, a field, a text, or any other element with a name.
struct PagePart {
    int parent = -1;   // index of the part that contains this one, or -1
    std::string name;  // its id, its label, or the text of a button
    std::string text;  // all text in it, or "on" or "off" for a switch
    std::string cover; // name of the element that covers it, if any
    bool isText = false;
    Kiln::Rect place; // as fractions of the page, from its lower left corner
};

// Returns the visible parts of the page, each before those in it.
std::vector<PagePart> LookAt(Kiln::WebView& page);

} // namespace Driver
