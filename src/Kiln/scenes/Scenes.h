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

// Fills the container of the scene that it stands in.
class SceneInstaller : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;
};

// Fills the container of the whole application, once. It stands in the first scene, and its object stays.
class ApplicationInstaller : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;
};

// A scene that is being loaded in the background. It takes the old one's place when it is allowed to.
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

// Loads scenes by name, at the end of the frame in which it is asked to.
class Scenes {
public:
    Scenes(World& world, Templates& templates);

    // Replaces the scene. The argument is for the new one.
    void Load(std::string name, std::any argument = {});
    std::shared_ptr<SceneLoad> LoadInBackground(std::string name, std::any argument = {});

    const std::string& Name() const { return _name; }
    // What the scene was loaded with.
    const std::any& Argument() const { return _argument; }

    // Whether the scene is from the end of this very frame. Its components start in the next one.
    bool HasJustChanged() const { return _hasJustChanged; }

    // Both are null before there is a scene.
    const std::shared_ptr<Container>& ApplicationContainer() const { return _application; }
    const std::shared_ptr<Container>& SceneContainer() const { return _container; }

    void LoadPending();
    // Ends the scene and then the application's services.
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
