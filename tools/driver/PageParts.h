#pragma once

#include "Kiln/objects/Vector.h"

#include <string>
#include <vector>

namespace Kiln {
class WebView;
}

namespace Driver {

// Something on a page of the web that can be seen: a button, a field, a text, or whatever has a name there.
struct PagePart {
    int parent = -1;   // the part that it is in, by its place in the list
    std::string name;  // its id, its label, or what a button says
    std::string text;  // all that it says; "on" or "off" for a switch
    std::string cover; // what is in the way of a finger, if anything is
    bool isText = false;
    Kiln::Rect place; // in shares of the page, from its lower left corner
};

// What of the page is on the screen, parts before those in them.
std::vector<PagePart> LookAt(Kiln::WebView& page);

} // namespace Driver
