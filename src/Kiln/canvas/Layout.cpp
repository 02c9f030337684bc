/*
 * Sizes and places objects by their content and by the rows, columns and grids they are in.
 * Enabled parts collect in activeParts, and RefreshLayout runs them all, while ForceLayout runs
 * those of one branch. A run first lets parts fit their own size to their content, from the
 * deepest up, and then lets groups arrange their members, from the top down. Groups share Members,
 * CornerFor and Place, and differ in ContentSize and Arrange.
 */
#include "Kiln/canvas/Layout.h"

#include "Kiln/canvas/Graphic.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cmath>

namespace Kiln {

static const Listed<FitContent> listedFitContent;
static const Listed<LayoutElement> listedElement;
static const Listed<HorizontalLayout> listedHorizontal;
static const Listed<VerticalLayout> listedVertical;
static const Listed<GridLayout> listedGrid;

namespace {

std::vector<LayoutPart*> activeParts;

// The tolerance keeps rounding errors from counting as changes, which would cost further rounds.
bool IsSame(Vector2 a, Vector2 b) { return std::abs(a.x - b.x) < 0.01F && std::abs(a.y - b.y) < 0.01F; }

// Returns whether the size has changed.
bool SetSize(SceneObject& object, Vector2 size) {
    if (IsSame(object.transform.Size(), size)) return false;
    object.transform.SetSize(size);
    return true;
}

// Counts up to the root of the tree, so depths can be compared even if only one branch is laid
// out.
int DepthOf(const LayoutPart* part) {
    int depth = 0;
    for (const SceneObject* above = part->Object().Parent(); above; above = above->Parent())
        ++depth;
    return depth;
}

std::vector<Vector2> SizesOf(const std::vector<LayoutPart*>& parts) {
    std::vector<Vector2> sizes;
    for (const LayoutPart* part : parts)
        sizes.push_back(part->Object().transform.Size());
    return sizes;
}

// Takes the list by value, so sorting it leaves activeParts in its own order.
void Run(std::vector<LayoutPart*> parts) {
    std::ranges::stable_sort(parts, {}, &DepthOf);
    // Layouts run again, at most twice, while sizes change. For example, a wrapped text knows its height only
    // after a layout has set its width.
    for (int round = 0; round < 3; ++round) {
        const auto before = SizesOf(parts);
        // Children come before their parents here, because a parent's content size is the sum of
        // sizes that its children must have settled first.
        for (auto part = parts.rbegin(); part != parts.rend(); ++part)
            (*part)->Fit();
        // Parents come first here, because a group sets the sizes of its members, which may be
        // groups that divide up that size in turn.
        for (LayoutPart* part : parts)
            part->Arrange();
        if (std::ranges::equal(before, SizesOf(parts), IsSame)) return;
    }
}

} // namespace

void LayoutPart::OnEnabled() {
    activeParts.push_back(this);
    AskForRedraw();
}

void LayoutPart::OnDisabled() { std::erase(activeParts, this); }

void RefreshLayout() {
    if (!activeParts.empty()) Run(activeParts);
}

void ForceLayout(const SceneObject& object) { Run(object.GetAllInChildren<LayoutPart>()); }

void FitContent::Describe(ClassInfo& info) {
    Class<FitContent>(info)
        .Field("Width", &FitContent::Width)
        .Field("Height", &FitContent::Height)
        .Field("Widest", &FitContent::Widest);
}

void FitContent::Fit() {
    Vector2 wanted;
    // A group wins over a graphic on the same object, so a panel with a background fits its
    // members and not its picture.
    if (const auto* group = Get<LayoutGroup>()) {
        wanted = group->ContentSize();
    } else if (const auto* graphic = Get<Graphic>()) {
        wanted = graphic->PreferredSize();
    }
    // A Widest of 0 sets no limit.
    if (Widest > 0) wanted.x = std::min(wanted.x, Widest);
    const Vector2 now = Object().transform.Size();
    SetSize(Object(), {Width ? wanted.x : now.x, Height ? wanted.y : now.y});
}

void LayoutElement::Describe(ClassInfo& info) {
    Class<LayoutElement>(info).Field("Ignore", &LayoutElement::Ignore).Field("Grow", &LayoutElement::Grow);
}

void LayoutGroup::Describe(ClassInfo& info) {
    Class<LayoutGroup>(info).Field("Padding", &LayoutGroup::Padding).Field("Align", &LayoutGroup::Align);
}

std::vector<SceneObject*> LayoutGroup::Members() const {
    std::vector<SceneObject*> members;
    for (const auto& child : Object().Children()) {
        const auto* element = child->Get<LayoutElement>();
        // Children left out here take up no room and are never moved or resized by the group.
        if (child->IsSetActive() && child->transform.IsRect() && !(element && element->Ignore))
            members.push_back(child.get());
    }
    return members;
}

Vector2 LayoutGroup::CornerFor(Vector2 content) const {
    const Rect room = Object().transform.LocalRect();
    // Align shares out the free room: 0 puts it all after the content, 1 all before it. With a
    // room of 300, a padding of 10, a content of 100 and an Align of 0.5, the content starts at 10
    // + 180 * 0.5 = 100 from the edge.
    return room.min + Padding + (room.size - Padding * 2 - content) * Align;
}

void LayoutGroup::Place(SceneObject& child, Vector2 corner) {
    auto& transform = child.transform;
    // An object's position is that of its pivot, not of its corner: with a corner at 10, a size of
    // 50 and a pivot of 0.5, it is 35.
    const Vector2 place = corner + transform.Size() * transform.Anchors().pivot;
    if (!IsSame(place, transform.LocalPosition().XY()))
        transform.SetLocalPosition({place.x, place.y, transform.LocalPosition().z});
}

void LineLayout::Describe(ClassInfo& info) {
    Class<LineLayout>(info)
        .Base<LayoutGroup>()
        .Field("Spacing", &LineLayout::Spacing)
        .Field("Stretch", &LineLayout::Stretch);
}

Vector2 LineLayout::ContentSize() const {
    float along = 0, across = 0;
    const auto members = Members();
    for (const SceneObject* child : members) {
        const Vector2 size = child->transform.Size();
        along += Along(size);
        across = std::max(across, Across(size));
    }
    // Spacing lies only between members. The check matters because the size is unsigned, and 0 - 1
    // would wrap to a huge number.
    if (!members.empty()) along += Spacing * static_cast<float>(members.size() - 1);
    return Size(along, across) + Padding * 2;
}

// Divides the room left by fixed members among the growing ones, in proportion to Grow. In a room
// of 300 with a spacing of 10, a fixed member of 80 and two with a Grow of 1 and 3, used is 100,
// so these get 50 and 150. The list must not be empty.
void LineLayout::StretchMembers(const std::vector<SceneObject*>& members) const {
    const Vector2 room = Object().transform.Size() - Padding * 2;
    float growth = 0;
    float used = Spacing * static_cast<float>(members.size() - 1);
    for (const SceneObject* child : members) {
        const auto* element = child->Get<LayoutElement>();
        const float grow = element ? element->Grow : 0;
        growth += grow;
        // The present size of a growing member doesn't count, as it is about to be replaced.
        if (grow == 0) used += Along(child->transform.Size());
    }
    for (SceneObject* child : members) {
        const auto* element = child->Get<LayoutElement>();
        const Vector2 size = child->transform.Size();
        // If the fixed members already overfill the room, growing ones shrink to 0 and never
        // below.
        const float along = element && element->Grow > 0
                                ? std::max(0.0F, Along(room) - used) * element->Grow / growth
                                : Along(size);
        SetSize(*child, Size(along, Stretch ? Across(room) : Across(size)));
    }
}

void LineLayout::Arrange() {
    const auto members = Members();
    if (members.empty()) return;
    StretchMembers(members);
    // Measured after stretching, since the members' new sizes decide where the line begins.
    const Vector2 content = ContentSize() - Padding * 2;
    const Vector2 corner = CornerFor(content);
    // Rows run to the right, columns downwards.
    float at = IsVertical() ? corner.y + content.y : corner.x;
    for (SceneObject* child : members) {
        const Vector2 size = child->transform.Size();
        // Place wants the lower left corner, so a column steps down by the height before placing,
        // while a row moves on by the width afterwards. From a top of 200 with a spacing of 10,
        // members of 50 and 30 land at 150 and 110.
        if (IsVertical()) at -= size.y;
        const Vector2 room = Object().transform.Size() - Padding * 2;
        // Across the line, each member is aligned by its own size, so a small one can be centred
        // beside a large one.
        const Vector2 inner = Object().transform.LocalRect().min + Padding + (room - size) * Align;
        Place(*child, IsVertical() ? Vector2{inner.x, at} : Vector2{at, inner.y});
        at += IsVertical() ? -Spacing : size.x + Spacing;
    }
}

void GridLayout::Describe(ClassInfo& info) {
    Class<GridLayout>(info)
        .Base<LayoutGroup>()
        .Field("Cell", &GridLayout::Cell)
        .Field("Spacing", &GridLayout::Spacing)
        .Field("Columns", &GridLayout::Columns);
}

int GridLayout::ColumnCount() const {
    const float room = Object().transform.Size().x - Padding.x * 2;
    // Columns need one spacing less than their number, so one is added to the room: 320 holds
    // three cells of 100 with a spacing of 10, as 330 / 110 is 3. The 0.01 keeps a rounding error
    // from costing a column.
    const int fitting = static_cast<int>((room + Spacing.x + 0.01F) / (Cell.x + Spacing.x));
    // At least 1 even in a room that is too narrow, because the callers divide by it.
    return std::max(1, Columns > 0 ? Columns : fitting);
}

Vector2 GridLayout::ContentSize() const {
    const int count = static_cast<int>(Members().size());
    if (count == 0) return Padding * 2;
    // A single row that isn't full counts only the columns in use, so that Align works on what is
    // really there.
    const int columns = std::min(ColumnCount(), count);
    // Rounds up: 7 members in 3 columns make (7 + 2) / 3 = 3 rows.
    const int rows = (count + columns - 1) / columns;
    const Vector2 cells{static_cast<float>(columns), static_cast<float>(rows)};
    return (Cell + Spacing) * cells - Spacing + Padding * 2;
}

void GridLayout::Arrange() {
    const Vector2 content = ContentSize() - Padding * 2;
    const Vector2 corner = CornerFor(content);
    const int columns = ColumnCount();
    int index = 0;
    for (SceneObject* child : Members()) {
        SetSize(*child, Cell);
        // The row counts from 1 because Place wants a cell's lower corner. For the first row,
        // step.y is a cell and a spacing, and with the Spacing.y added below, the corner is
        // exactly one cell under the top.
        const Vector2 cell{static_cast<float>(index % columns), static_cast<float>(index / columns + 1)};
        const Vector2 step = (Cell + Spacing) * cell;
        Place(*child, {corner.x + step.x, corner.y + content.y + Spacing.y - step.y});
        ++index;
    }
}

} // namespace Kiln
