/*
 * Works out from the drawn graphics which objects can be seen, gives them paths, and judges
 * whether their texts can be read. Spots() takes a snapshot of the graphics, cut to the screen and
 * ordered from back to front. Look() turns it into a tree with the parts of web pages, which
 * Find() and FindOne() search. TextOf(), Faults() and PlacesOf() take new spots when they need
 * them. Sights and spots hold plain pointers to live objects, so use them before the game plays
 * on.
 */
#include "Eyes.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/World.h"
#include "Kiln/web/WebView.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <set>

namespace Driver {

using Kiln::Rect;
using Kiln::SceneObject;

namespace {

using Siblings = std::vector<std::shared_ptr<SceneObject>>;

// Lists the visible ones of these siblings, each followed by its visible descendants.
void List(const Siblings& siblings, const std::string& parentPath, int depth,
          const std::set<const SceneObject*>& visible, std::vector<Sight>& sights) {
    const auto isVisible = [&](const auto& object) { return visible.contains(object.get()); };
    // Only visible namesakes are counted: two visible jars become "Jar[1]" and "Jar[2]", but if
    // one is hidden, the other is plain "Jar".
    std::map<std::string, int> seen;
    for (const auto& object : siblings | std::views::filter(isVisible)) {
        const std::string& name = object->Name();
        const auto isNamesake = [&](const auto& other) { return isVisible(other) && other->Name() == name; };
        std::string path = parentPath + name;
        if (std::ranges::count_if(siblings, isNamesake) > 1) path += "[" + std::to_string(++seen[name]) + "]";
        sights.push_back({object.get(), path, depth, std::nullopt});
        List(object->Children(), path + "/", depth + 1, visible, sights);
    }
}

// Whether the path ends with the names that were asked for. "Jar" also matches "Jar[2]".
bool EndsWith(const std::string& path, const std::string& asked) {
    const auto names = Kiln::Split(path, '/');
    const auto askedNames = Kiln::Split(asked, '/');
    const auto isSame = [](const std::string& wanted, const std::string& name) {
        return name == wanted || name.starts_with(wanted + "[");
    };
    // Compares from the last name backwards, so "Shelf/Jar" matches "Room/Shelf[1]/Jar[2]". The
    // size check comes first because std::equal would run past the start of a shorter path.
    return askedNames.size() <= names.size() &&
           std::equal(askedNames.rbegin(), askedNames.rend(), names.rbegin(), isSame);
}

} // namespace

std::vector<Eyes::Spot> Eyes::Spots() {
    // Brings the layout up to date first, since the bounds read below depend on it.
    Kiln::RefreshLayout();
    std::vector<Spot> spots;
    for (const auto& shown : _stage.Collect()) {
        const Rect bounds = BoundsOf(shown.graphic->Bounds(), shown.toPixels);
        const Rect seen = Intersection(shown.clip, {{}, Kiln::ScreenSize().Value()});
        const Rect place = Intersection(bounds, seen);
        // A graphic that is transparent or entirely cut away leaves no spot, so its object doesn't
        // count as visible through it.
        if (shown.opacity <= 0 || place.size.x <= 0 || place.size.y <= 0) continue;
        const auto* text = dynamic_cast<const Kiln::Text*>(shown.graphic);
        const bool isWritten = text && !text->VisibleText().empty();
        const Rect written = isWritten ? BoundsOf(text->Written(), shown.toPixels) : Rect();
        // The height is taken before cutting, so a line that is half scrolled away is still
        // measured by its full letters.
        spots.push_back({shown.graphic, place, Intersection(written, seen), written.size.y});
    }
    return spots;
}

std::vector<Sight> Eyes::Look() {
    std::set<const SceneObject*> visible;
    // Ancestors count as visible even if they draw nothing themselves; otherwise List() would stop
    // at them and miss what is below.
    for (const Spot& spot : Spots())
        for (const SceneObject* object = &spot.graphic->Object(); object; object = object->Parent())
            visible.insert(object);
    std::vector<Sight> objects, sights;
    List(_world.Roots(), "", 0, visible, objects);
    // Numbering starts again for the kept roots, so a path can occur in both lists. Find() then
    // returns the one from the first.
    List(_world.KeptRoots(), "", 0, visible, objects);
    // Page parts go into a second list, directly behind their view, because adding them to the
    // list being walked would invalidate the loop.
    for (const Sight& object : objects) {
        sights.push_back(object);
        LookAtPage(object, sights);
    }
    return sights;
}

void Eyes::LookAtPage(const Sight& object, std::vector<Sight>& sights) {
    auto* view = object.object->Get<Kiln::WebView>();
    const auto place = view ? Kiln::Screen::Current().PlaceOf(*view) : std::nullopt;
    if (!place) return;
    std::map<std::string, int> seen;
    // A part's parent is an index into the page's own list. Each part adds exactly one sight, so
    // adding this offset finds its parent among the sights.
    const std::size_t first = sights.size();
    auto parts = LookAt(*view);
    for (auto& part : parts) {
        const auto isNamesake = [&](const PagePart& other) {
            return other.parent == part.parent && other.name == part.name;
        };
        const Sight& parent =
            part.parent < 0 ? object : sights[first + static_cast<std::size_t>(part.parent)];
        std::string path = parent.path + "/" + part.name;
        if (std::ranges::count_if(parts, isNamesake) > 1) path += "[" + std::to_string(++seen[path]) + "]";
        // Turns fractions of the page into pixels. In a view that starts at x 100 and is 400 wide,
        // a part at 0.25 starts at 200.
        part.place = {place->min + part.place.min * place->size, part.place.size * place->size};
        sights.push_back({object.object, path, parent.depth + 1, std::move(part)});
    }
}

std::vector<Sight> Eyes::Find(const std::string& path) {
    std::vector<Sight> found;
    for (const Sight& sight : Look()) {
        // An exact path wins over matches by ending, even those found before it, so a full path is
        // never ambiguous.
        if (sight.path == path) return {sight};
        if (EndsWith(sight.path, path)) found.push_back(sight);
    }
    return found;
}

Sight Eyes::FindOne(const std::string& path) {
    const auto found = Find(path);
    if (found.empty()) throw Kiln::Error(path + " is not visible");
    if (found.size() == 1) return found[0];
    std::string all;
    for (const Sight& sight : found)
        all += "\n  " + sight.path;
    throw Kiln::Error(path + " matches several objects:" + all);
}

std::string Eyes::TextOf(const Sight& sight) {
    if (sight.part) return sight.part->text;
    std::vector<std::string> texts;
    // The capture takes the spots once, when the lambda is made, not again for each object.
    sight.object->ForEachBelow([&, spots = Spots()](const SceneObject& each) {
        const auto* text = each.Get<Kiln::Text>();
        const bool isSeen = std::ranges::find(spots, text, &Spot::graphic) != spots.end();
        if (text && isSeen && !text->GetText().empty()) texts.push_back(text->VisibleText());
    });
    return Kiln::Join(texts, " ");
}

std::map<const SceneObject*, std::string> Eyes::Faults() {
    std::map<const SceneObject*, std::string> faults;
    const auto spots = Spots();
    for (const Spot& spot : spots)
        if (const auto fault = FaultOf(spot, spots); !fault.empty())
            faults.emplace(&spot.graphic->Object(), fault);
    return faults;
}

const Eyes::Spot* Eyes::CardUnder(const Spot& text, const std::vector<Spot>& spots) {
    // Starts at the parent and takes the nearest ancestor whose image is visible itself; hidden
    // images are passed over. The result points into the given spots and is valid only as long as
    // they are.
    for (const auto* object = text.graphic->Object().Parent(); object; object = object->Parent())
        if (const auto* image = object->Get<Kiln::Image>())
            if (const auto card = std::ranges::find(spots, image, &Spot::graphic); card != spots.end())
                return &*card;
    return nullptr;
}

std::string Eyes::FaultOf(const Spot& own, const std::vector<Spot>& spots) {
    const auto* text = dynamic_cast<const Kiln::Text*>(own.graphic);
    if (!text || text->VisibleText().empty()) return "";
    // The first fault found is the one reported, so a text without room isn't checked against its
    // card or other texts.
    if (!text->HasRoom()) return "doesn't fit";
    if (const Spot* card = CardUnder(own, spots)) {
        constexpr float rounding = 2;
        const Rect inside = Intersection(own.written, card->place);
        // Up to two pixels may stick out: of letters 100 wide, 98 inside the card pass and 97
        // don't.
        if (own.written.size.x > inside.size.x + rounding || own.written.size.y > inside.size.y + rounding)
            return "sticks out of " + card->graphic->Object().Name();
    }
    // Later spots are drawn in front. The pointer arithmetic needs own to be an element of spots
    // itself, not a copy.
    for (const Spot* other = &own + 1; other != spots.data() + spots.size(); ++other) {
        const Rect both = Intersection(own.written, other->place);
        if (both.size.x <= 0 || both.size.y <= 0) continue;
        // It isn't a fault if an image hides the whole text, as a menu hides the farm.
        if (both == own.written && dynamic_cast<const Kiln::Image*>(other->graphic)) return "";
        const auto* front = dynamic_cast<const Kiln::Text*>(other->graphic);
        if (!front || front->VisibleText() == text->VisibleText()) continue; // one may be the other's shadow
        const Rect letters = Intersection(own.written, other->written);
        const float height = std::min(own.height, other->height);
        // The smaller text sets the limit. With heights of 40 and 24, the overlap must be over 6
        // wide and over 8 high to count.
        if (letters.size.x > height / 4 && letters.size.y > height / 3) // lines may touch
            return "lies under " + other->graphic->Object().Name();
    }
    return "";
}

std::vector<Rect> Eyes::PlacesOf(const Sight& sight) {
    if (sight.part) return {sight.part->place};
    const SceneObject& object = *sight.object;
    std::vector<Rect> own, below;
    // Reversed, to get front to back. Two lists keep the object's own places ahead of its
    // descendants', even where those are drawn in front; Reach() tries them in this order.
    for (const Spot& spot : Spots() | std::views::reverse) {
        const SceneObject& owner = spot.graphic->Object();
        if (&owner == &object) own.push_back(spot.place);
        if (owner.IsBelow(object)) below.push_back(spot.place);
    }
    std::ranges::copy(below, std::back_inserter(own));
    return own;
}

} // namespace Driver
