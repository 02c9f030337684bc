/*
 * Lists the yaml files below two folders of the assets and turns them into objects on demand. The
 * constructor only notes where the files are; a lookup puts the path in lower case, adds the
 * folder's prefix and uses the result as the key of all three maps. Finished templates and parsed
 * scenes are kept, while the objects of a scene are built anew by a fresh TreeBuilder. That
 * builder calls Find for its includes, so one lookup may build further templates first.
 */
#include "Kiln/scenes/Templates.h"

#include "Kiln/base/Files.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/scenes/TreeBuilder.h"

#include <algorithm>
#include <filesystem>

namespace Kiln {

namespace {

const std::string templatePrefix = "templates/";
const std::string scenePrefix = "scenes/";

std::string LowerCase(std::string text) {
    // tolower is undefined for negative values, which a plain char may hold, hence the unsigned
    // char.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

} // namespace

Templates::Templates(std::string assetsFolder) : _folder(std::move(assetsFolder)) {
    for (const auto* part : {"templates", "scenes"}) {
        const auto folder = std::filesystem::path(_folder) / part;
        // A missing folder is skipped, because iterating over it would throw.
        if (!std::filesystem::is_directory(folder)) continue;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".yaml") continue;
            // With the folder "assets", assets/templates/Plots/Board.yaml gives
            // "templates/Plots/Board", with forward slashes on every platform, and so the key
            // "templates/plots/board".
            const auto path = file.path().lexically_relative(_folder).replace_extension().generic_string();
            // emplace keeps an existing entry, so of two files whose paths differ only in letter
            // case, the first one found counts.
            _files.emplace(LowerCase(path), file.path().string());
        }
    }
}

Templates::~Templates() = default;

bool Templates::Has(const std::string& path) const {
    return _files.contains(templatePrefix + LowerCase(path));
}

const SceneObject* Templates::Find(const std::string& path) {
    const auto key = templatePrefix + LowerCase(path);
    const auto found = _templates.find(key);
    if (found != _templates.end()) return found->second.get();
    if (!_files.contains(key)) return nullptr;
    // Templates included by this one are built and stored during this call. It is stored itself
    // only once it has succeeded, so a file with errors raises them again at the next lookup.
    const auto built = Build(ReadFile(key));
    return (_templates[key] = built).get();
}

const SceneObject& Templates::Get(const std::string& path) {
    if (const auto* found = Find(path)) return *found;
    throw KeyError("There is no template \"" + path + "\".");
}

std::shared_ptr<SceneObject> Templates::BuildScene(const std::string& name) {
    const auto key = scenePrefix + LowerCase(name);
    // Checked first, because ReadFile would raise std::out_of_range for an unknown key instead of
    // a KeyError.
    if (!_files.contains(key)) throw KeyError("There is no scene \"" + name + "\".");
    return TreeBuilder(*this).BuildScene(SceneFile(key));
}

bool Templates::BuildAhead(const std::string& scene) {
    return BuildFirstMissing(SceneFile(scenePrefix + LowerCase(scene)).Items());
}

// Builds the first included template that isn't built yet. Returns false if there is none.
bool Templates::BuildFirstMissing(const std::vector<Node>& objects) {
    // Only the scene's own nodes are searched, an object's include before its children. Includes
    // inside a template need no search, as building the outer template builds them too.
    for (const Node& object : objects) {
        const Node* include = object.Find("include");
        if (include && !_templates.contains(templatePrefix + LowerCase(include->Text()))) {
            Get(include->Text());
            return true;
        }
        const Node* children = object.Find("children");
        if (children && BuildFirstMissing(children->Items())) return true;
    }
    return false;
}

std::shared_ptr<SceneObject> Templates::Build(const Node& node) { return TreeBuilder(*this).Build(node); }

Node Templates::ReadFile(const std::string& path) const {
    const auto& file = _files.at(path);
    // The namespace is needed: without it, the name would mean this method, which hides the free
    // function.
    return Node::Parse(Kiln::ReadFile(file), std::filesystem::path(file).lexically_relative(_folder));
}

const Node& Templates::SceneFile(const std::string& path) {
    // The returned reference stays valid when more scenes are added, since a std::map doesn't move
    // its entries.
    const auto found = _scenes.find(path);
    return found != _scenes.end() ? found->second : _scenes[path] = ReadFile(path);
}

std::vector<std::string> Templates::TemplatePaths() const {
    std::vector<std::string> paths;
    for (const auto& [path, _] : _files)
        if (path.starts_with(templatePrefix)) paths.push_back(path.substr(templatePrefix.size()));
    return paths;
}

std::vector<std::string> Templates::SceneNames() const {
    std::vector<std::string> names;
    for (const auto& [path, _] : _files)
        if (path.starts_with(scenePrefix)) names.push_back(path.substr(scenePrefix.size()));
    return names;
}

} // namespace Kiln
