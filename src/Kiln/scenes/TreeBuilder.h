#pragma once

#include "Kiln/objects/Node.h"
#include "Kiln/objects/SceneObject.h"

#include <memory>
#include <utility>
#include <vector>

namespace Kiln {

class Templates;

// Builds a tree of objects from a file. First all objects and components, then their fields, so that a field
// may refer to anything in the file.
//
//   name: Sign                  what the object is called
//   active: false
//   include: Plots/Board        starts as a copy of that template; what follows changes or adds to it
//   at: [0, 120]                its place; also scale: and rotation: (degrees)
//   rect: {anchor: top, at: [0, -40], size: [300, 80]}      for the user interface
//   Image: {Picture: board}     a component by its class, with its fields; "Image 2:" for a second one
//   children: [...]
class TreeBuilder {
public:
    explicit TreeBuilder(Templates& templates) : _templates(templates) {}

    std::shared_ptr<SceneObject> Build(const Node& node);
    // An object without a name whose children are the roots of the scene.
    std::shared_ptr<SceneObject> BuildScene(const Node& roots);

private:
    std::shared_ptr<SceneObject> BuildObject(const Node& node);
    void Apply(const Node& node, SceneObject& object);
    void ApplyChildren(const Node& node, SceneObject& object);
    void ApplyComponent(const std::string& name, const Node& node, SceneObject& object);
    void SetFields();

    Templates& _templates;
    std::vector<std::pair<Component*, const Node*>> _fields;
};

} // namespace Kiln
