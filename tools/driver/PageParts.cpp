/*
 * Asks a web page, by a script, which of its elements can be seen, and turns the answer into
 * PageParts. The script walks the page from the body down and adds an element before its children,
 * so a parent's index is always smaller than its child's. Elements that are visible but have no
 * text of their own, id, label or use for touches are left out, and their children go to the
 * nearest listed ancestor. An element is covered if the one hit at its middle is neither inside
 * nor around it.
 */
#include "PageParts.h"

#include "Kiln/json/Json.h"
#include "Kiln/web/WebView.h"

namespace Driver {

namespace {

// Returns the visible parts as [parent, name, text, cover, isText, left, top, width, height].
constexpr const char* look = R"(
    const parts = [];
    const tidy = text => (text || '').replace(/\s+/g, ' ').trim();
    const touchable = 'a, button, input, select, textarea, summary, label, [role], [onclick], [data-bind*=click]';

    const textOf = element => {
        if (element.matches('[type=checkbox], [type=radio]')) return element.checked ? 'on' : 'off';
        if (element.ariaChecked) return element.ariaChecked == 'true' ? 'on' : 'off';
        return tidy(element.matches('input, textarea, select') ? element.value : element.innerText);
    };
    const nameOf = element => {
        const name = element.id || element.ariaLabel || (element.matches(touchable) && tidy(element.innerText));
        return (name || element.localName).replaceAll('/', ' ');
    };
    const seenPart = element => {
        // A link may be broken into lines, with nothing of it in the middle.
        let {left, top, right, bottom} = element.getClientRects()[0] || element.getBoundingClientRect();
        const cut = (l, t, r, b) => {
            left = Math.max(left, l), top = Math.max(top, t), right = Math.min(right, r), bottom = Math.min(bottom, b);
        };
        cut(0, 0, innerWidth, innerHeight);
        for (let outer = element.parentElement; outer && outer != document.body; outer = outer.parentElement) {
            if (getComputedStyle(outer).overflow == 'visible') continue;
            const rect = outer.getBoundingClientRect();
            cut(rect.left, rect.top, rect.right, rect.bottom);
        }
        return {left, top, width: right - left, height: bottom - top};
    };
    const walk = (element, parent, isInText) => {
        const hasText = [...element.childNodes].some(node => node.nodeType == Node.TEXT_NODE && tidy(node.data));
        const isText = hasText && !isInText;
        const {left, top, width, height} = seenPart(element);
        const isSeen = width > 0 && height > 0 && getComputedStyle(element).visibility == 'visible';
        if (isSeen && (isText || element.id || element.ariaLabel || element.matches(touchable))) {
            const hit = document.elementFromPoint(left + width / 2, top + height / 2);
            const isFree = !hit || element.contains(hit) || hit.contains(element);
            parts.push([parent, nameOf(element), textOf(element), isFree ? '' : nameOf(hit),
                        isText || element.matches(touchable), left / innerWidth, top / innerHeight,
                        width / innerWidth, height / innerHeight]);
            parent = parts.length - 1;
        }
        for (const child of element.children) walk(child, parent, isInText || hasText);
    };
    walk(document.body, -1, false);
    return parts;)";

} // namespace

// Slashes in names have already become spaces in the script, because Eyes joins the names into
// paths with slashes and splits them there again.
std::vector<PagePart> LookAt(Kiln::WebView& page) {
    std::vector<PagePart> parts;
    // The callback fills a local list by reference, so it must run before this function returns.
    page.Ask(look, [&](const std::string& answer) {
        const auto list = Kiln::Json::Parse(answer);
        for (const auto& part : list.Items()) {
            const auto& items = part.Items();
            // These indices follow the order in which the script pushes the values; change both
            // together.
            const auto number = [&](std::size_t i) { return static_cast<float>(items[i].Number()); };
            const Kiln::Vector2 size{number(7), number(8)};
            // The script measures from the top, but places count from the bottom. With a top of
            // 0.1 and a height of 0.2, the lower edge is at 1 - 0.1 - 0.2 = 0.7.
            parts.push_back({static_cast<int>(items[0].Integer()),
                             items[1].Text(),
                             items[2].Text(),
                             items[3].Text(),
                             items[4].Boolean(),
                             {{number(5), 1 - number(6) - size.y}, size}});
        }
    });
    page.OnFrame(); // waits for the answer
    return parts;
}

} // namespace Driver
