#pragma once

#include "Kiln/objects/Node.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Kiln {

class SceneObject;

// The object templates of the game, each read from its file when it is first used. Their path is the file's
// below assets/templates, without its ending and in any letter case.
class Templates {
public:
    explicit Templates(std::string assetsFolder);
    ~Templates();

    // Whether there is such a file, right or wrong.
    bool Has(const std::string& path) const;
    // The template, or null when there is no such file. A wrong file raises a TemplateError.
    const SceneObject* Find(const std::string& path);
    // The same; a missing one is an error.
    const SceneObject& Get(const std::string& path);

    // The objects of a scene file, new ones each time, as children of an object without a name.
    std::shared_ptr<SceneObject> BuildScene(const std::string& name);
    // Makes one more of the templates that a scene includes, so that it comes up quickly later. Answers false
    // when all are there.
    bool BuildAhead(const std::string& scene);
    // Builds an object from what a file says of it.
    std::shared_ptr<SceneObject> Build(const Node& node);

    // The paths of all template files, and the names of all scenes.
    std::vector<std::string> TemplatePaths() const;
    std::vector<std::string> SceneNames() const;

private:
    Node ReadFile(const std::string& path) const;
    // Scenes are built anew each time, so what their files say is kept.
    const Node& SceneFile(const std::string& path);
    bool BuildFirstMissing(const std::vector<Node>& objects);

    std::string _folder;
    std::map<std::string, std::string>
        _files; // by path in lower case, such as "templates/windows/errorwindow"
    std::map<std::string, Node> _scenes;
    std::map<std::string, std::shared_ptr<SceneObject>> _templates;
};

} // namespace Kiln
