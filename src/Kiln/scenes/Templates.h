#pragma once

#include "Kiln/objects/Node.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Kiln {

class SceneObject;

// The game's object templates. Each is read from its file on first use. Its path is that of the file below
// assets/templates, without the extension and in any letter case.
class Templates {
public:
    explicit Templates(std::string assetsFolder);
    ~Templates();

    // Whether the template's file exists, with or without errors.
    bool Has(const std::string& path) const;
    // The template, or null if it has no file. A file with errors raises a TemplateError.
    const SceneObject* Find(const std::string& path);
    // The same, but raises a KeyError if there is no file.
    const SceneObject& Get(const std::string& path);

    // Builds the objects of a scene file, as children of an object without a name.
    std::shared_ptr<SceneObject> BuildScene(const std::string& name);
    // Builds one more template that the scene includes, so that the scene loads faster later. Returns false
    // if all are built.
    bool BuildAhead(const std::string& scene);
    // Builds an object from its description in a file.
    std::shared_ptr<SceneObject> Build(const Node& node);

    // The paths of all template files, and the names of all scenes.
    std::vector<std::string> TemplatePaths() const;
    std::vector<std::string> SceneNames() const;

private:
    Node ReadFile(const std::string& path) const;
    // Returns the parsed scene file, which is kept because scenes are built again each time.
    const Node& SceneFile(const std::string& path);
    bool BuildFirstMissing(const std::vector<Node>& objects);

    std::string _folder;
    std::map<std::string, std::string>
        _files; // by path in lower case, such as "templates/windows/errorwindow"
    std::map<std::string, Node> _scenes;
    std::map<std::string, std::shared_ptr<SceneObject>> _templates;
};

} // namespace Kiln
