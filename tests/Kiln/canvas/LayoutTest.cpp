#include "Kiln/canvas/Layout.h"

#include "Kiln/TestEngine.h"

using namespace Kiln;

namespace {

class LayoutTest : public EngineTest {
protected:
    LayoutTest() : box(MakeRect("Box", nullptr, {300, 200})) {}

    SceneObject& MakeRect(const std::string& name, SceneObject* parent, Vector2 size) {
        SceneObject& object = engine.world.Make(name, parent);
        object.transform.SetAnchors({.sizeDelta = size});
        return object;
    }
    // Returns left, bottom, width and height, measured from the box's lower left corner.
    std::vector<float> PlaceOf(const SceneObject& child) const {
        const Vector2 corner = child.transform.LocalPosition().XY() + child.transform.LocalRect().min -
                               box.transform.LocalRect().min;
        const Vector2 size = child.transform.Size();
        return {corner.x, corner.y, size.x, size.y};
    }

    SceneObject& box;
};

using Place = std::vector<float>;

} // namespace

TEST_F(LayoutTest, ARowCentresItsVisibleChildren) {
    auto& row = box.AddComponent<HorizontalLayout>();
    row.Spacing = 10;
    const auto& a = MakeRect("A", &box, {50, 40});
    MakeRect("Hidden", &box, {50, 40}).SetActive(false);
    const auto& b = MakeRect("B", &box, {100, 60});
    RefreshLayout();
    EXPECT_EQ(PlaceOf(a), (Place{70, 80, 50, 40}));
    EXPECT_EQ(PlaceOf(b), (Place{130, 70, 100, 60}));
}

TEST_F(LayoutTest, AColumnStretchesItsChildrenAndSharesFreeSpace) {
    auto& column = box.AddComponent<VerticalLayout>();
    column.Stretch = true;
    column.Padding = {20, 10};
    const auto& top = MakeRect("Top", &box, {50, 30});
    auto& rest = MakeRect("Rest", &box, {50, 30});
    rest.AddComponent<LayoutElement>().Grow = 1;
    RefreshLayout();
    EXPECT_EQ(PlaceOf(top), (Place{20, 160, 260, 30}));
    EXPECT_EQ(PlaceOf(rest), (Place{20, 10, 260, 150}));
}

TEST_F(LayoutTest, ABoxTakesTheSizeOfItsGrid) {
    auto& grid = box.AddComponent<GridLayout>();
    grid.Cell = {50, 40};
    grid.Spacing = {10, 5};
    grid.Columns = 2;
    box.AddComponent<FitContent>();
    for (const char* name : {"A", "B"})
        MakeRect(name, &box, {1, 1});
    const auto& third = MakeRect("C", &box, {1, 1});
    ForceLayout(box);
    EXPECT_EQ(box.transform.Size(), (Vector2{110, 85}));
    EXPECT_EQ(PlaceOf(third), (Place{0, 0, 50, 40}));
}
