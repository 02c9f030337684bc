/*
 * Turns a rect from a scene file into an Anchoring, starting from the transform's present values.
 * The anchor is read first, because it also sets the pivot and clears the size of stretched sides.
 * Pivot, at and size may then replace those values, and margins come last, as they depend on the
 * final anchors and pivot.
 */
#include "Kiln/scenes/Anchors.h"

#include "Kiln/objects/FieldTypes.h"

#include <sstream>

namespace Kiln {

namespace {

// A word that sets the anchors of one axis, such as "left" or "wide".
struct AxisWord {
    std::string_view word;
    bool isHorizontal;
    float min;
    float max;
};
// Shares of the parent, with y growing upwards. Equal ends fix the axis to a point, 0 to 1
// stretches it.
constexpr AxisWord axisWords[] = {
    {"left", true, 0, 0}, {"right", true, 1, 1},   {"wide", true, 0, 1},
    {"top", false, 1, 1}, {"bottom", false, 0, 0}, {"tall", false, 0, 1},
};

void ApplyWord(const Node& node, const std::string& word, Anchoring& anchors) {
    if (word == "center") return;
    if (word == "fill") {
        anchors.min = {0, 0};
        anchors.max = {1, 1};
        return;
    }
    for (const auto& each : axisWords) {
        if (each.word != word) continue;
        (each.isHorizontal ? anchors.min.x : anchors.min.y) = each.min;
        (each.isHorizontal ? anchors.max.x : anchors.max.y) = each.max;
        return;
    }
    node.Fail("\"" + word + "\" isn't an anchor.");
}

// Callers read indexes 0 to 3 without a check of their own, so any other count must fail here.
std::vector<float> ReadFour(const Node& node, const char* wanted, TemplateReader& reader) {
    std::vector<float> numbers;
    FieldType<std::vector<float>>::Read(node, numbers, reader);
    if (numbers.size() != 4) node.Fail(std::string("Four numbers are expected: ") + wanted + ".");
    return numbers;
}

void ReadAnchor(const Node& node, Anchoring& anchors, TemplateReader& reader) {
    if (node.IsList()) {
        const auto edges = ReadFour(node, "left, bottom, right, top", reader);
        anchors.min = {edges[0], edges[1]};
        anchors.max = {edges[2], edges[3]};
    } else {
        // Each word changes only its own axis, and the middle remains for the rest. "top-left"
        // gives min and max (0, 1), so the pivot is (0, 1) too; "wide" gives x from 0 to 1, y 0.5
        // and the pivot (0.5, 0.5).
        anchors.min = anchors.max = {0.5F, 0.5F};
        std::istringstream words(node.Text());
        for (std::string word; std::getline(words, word, '-');)
            ApplyWord(node, word, anchors);
    }
    anchors.pivot = (anchors.min + anchors.max) * 0.5F;
    // A stretched side is as long as its anchors span, unless margins or a size change it.
    if (anchors.min.x != anchors.max.x) anchors.sizeDelta.x = 0;
    if (anchors.min.y != anchors.max.y) anchors.sizeDelta.y = 0;
}

// Margins apply only along the axes that stretch.
void ReadMargins(const Node& node, Anchoring& anchors, TemplateReader& reader) {
    const auto edges = ReadFour(node, "left, top, right, bottom", reader);
    // The right and top margins point inwards from the upper anchors, hence the minus signs. [10,
    // 20, 30, 40] with a pivot of (0.5, 0.5) gives lower (10, 40), upper (-30, -20), size (-40,
    // -60) and position (-10, 10).
    const Vector2 lower{edges[0], edges[3]};
    const Vector2 upper{-edges[2], -edges[1]};
    const Vector2 size = upper - lower;
    const Vector2 position = lower + size * anchors.pivot;
    if (anchors.min.x != anchors.max.x) anchors.sizeDelta.x = size.x, anchors.position.x = position.x;
    if (anchors.min.y != anchors.max.y) anchors.sizeDelta.y = size.y, anchors.position.y = position.y;
}

} // namespace

Anchoring ReadAnchors(const Node& node, const Transform& transform) {
    Anchoring anchors = transform.Anchors();
    TemplateReader reader(transform.Object());
    if (const Node* anchor = node.Find("anchor")) ReadAnchor(*anchor, anchors, reader);
    for (const auto& [name, value] : node.Members()) {
        if (name == "pivot") {
            FieldType<Vector2>::Read(value, anchors.pivot, reader);
        } else if (name == "at") {
            FieldType<Vector2>::Read(value, anchors.position, reader);
        } else if (name == "size") {
            FieldType<Vector2>::Read(value, anchors.sizeDelta, reader);
        } else if (name != "anchor" && name != "margins") {
            value.Fail("A rect has no \"" + name + "\".");
        }
    }
    // Along stretched axes, margins win over "at" and "size", wherever they stand in the file.
    if (const Node* margins = node.Find("margins")) ReadMargins(*margins, anchors, reader);
    return anchors;
}

} // namespace Kiln
