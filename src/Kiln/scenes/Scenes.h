#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/Component.h"
#include "Kiln/streams/Property.h"

#include <any>
#include <memory>
#include <string>

namespace Kiln {

class Templates;
class World;

// Adds bindings to the container of its scene.
class SceneInstaller : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;
};

// Adds bindings to the container of the whole application, once. Its object must be in the first scene, and
// is kept across scenes.
class ApplicationInstaller : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;
};

// A request for a scene. The scene is loaded, and replaces the current one, once Allow has been called.
class SceneLoad {
public:
    ReadOnlyProperty<bool> IsDone() const { return _isDone; }
    void Allow() { _isAllowed = true; }

private:
    friend class Scenes;

    std::string _name;
    std::any _argument;
    Property<bool> _isDone;
    bool _isAllowed = false;
};

// Loads scenes by name, each at the end of the frame in which its request is allowed.
class Scenes {
public:
    Scenes(World& world, Templates& templates);

    // Replaces the scene. The new one reads the argument with Argument().
    void Load(std::string name, std::any argument = {});
    std::shared_ptr<SceneLoad> LoadWhenAllowed(std::string name, std::any argument = {});

    const std::string& Name() const { return _name; }
    const std::any& Argument() const { return _argument; }

    // Whether the scene was loaded at the end of the current frame. Its components start in the next one.
    bool HasJustChanged() const { return _hasJustChanged; }

    // Both are null before there is a scene.
    const std::shared_ptr<Container>& ApplicationContainer() const { return _application; }
    const std::shared_ptr<Container>& SceneContainer() const { return _container; }

    void LoadPending();
    // Closes the scene, then everything that outlives scenes.
    void Close();

private:
    void Replace(const SceneLoad& load);
    void CloseScene();

    World& _world;
    Templates& _templates;
    std::string _name;
    std::any _argument;
    std::shared_ptr<Container> _application;
    std::shared_ptr<Container> _container;
    std::shared_ptr<SceneLoad> _pending;
    bool _hasJustChanged = false;
};

} // namespace Kiln
