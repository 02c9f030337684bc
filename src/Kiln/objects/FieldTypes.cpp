/*
 * Reads vectors, colours and object references from nodes, and redirects object references when a
 * tree is copied. The vector readers hand pointers to their coordinates to one helper, which reads
 * each number as a float field, so a wrong number gives the same message as in a plain field.
 */
#include "Kiln/objects/FieldTypes.h"

#include "Kiln/objects/ColourText.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

namespace {

float Number(const Node& node, TemplateReader& reader) {
    float value = 0;
    FieldType<float>::Read(node, value, reader);
    return value;
}

// Reads a list with one number for each place. A single number is written to all places.
template <std::size_t Count>
void ReadNumbers(const Node& node, TemplateReader& reader, float* const (&places)[Count]) {
    if (node.IsText()) {
        for (float* place : places)
            *place = Number(node, reader);
        return;
    }
    if (node.Items().size() != Count)
        node.Fail("A list of " + std::to_string(Count) + " numbers is expected.");
    for (std::size_t i = 0; i < Count; ++i)
        *places[i] = Number(node.Items()[i], reader);
}

} // namespace

void FieldType<Vector2>::Read(const Node& node, Vector2& value, TemplateReader& reader) {
    ReadNumbers(node, reader, {&value.x, &value.y});
}

void FieldType<Vector3>::Read(const Node& node, Vector3& value, TemplateReader& reader) {
    // A list of two leaves z as it was, whereas a single number sets it: "5" gives (5, 5, 5).
    if (node.IsList() && node.Items().size() == 2) return ReadNumbers(node, reader, {&value.x, &value.y});
    ReadNumbers(node, reader, {&value.x, &value.y, &value.z});
}

void FieldType<Colour>::Read(const Node& node, Colour& value, TemplateReader&) {
    const auto colour = ParseColour(node.Text());
    if (!colour) node.Fail("A colour is written #rrggbb or #rrggbbaa.");
    value = *colour;
}

void FieldType<Ref<SceneObject>>::Read(const Node& node, Ref<SceneObject>& value, TemplateReader& reader) {
    value = reader.FindObject(node);
}

// A reference into the copied tree gets the copy. One that points outside has no entry in the map
// and keeps its target, and a null one stays null.
void FieldType<Ref<SceneObject>>::Copy(const Ref<SceneObject>& from, Ref<SceneObject>& to,
                                       const CopyMap& copies) {
    auto* copy = copies.Find(from.Get());
    to = copy ? Ref<SceneObject>(copy) : from;
}

} // namespace Kiln
