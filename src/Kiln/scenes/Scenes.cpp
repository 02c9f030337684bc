/*
 * Swaps scenes on request. At most one request is pending, and LoadPending carries it out through
 * Replace once it is allowed. Replace closes the old scene, adds the new one asleep, fills the
 * containers, injects the objects and only then wakes them. The application container is made when
 * there is none yet and lives until Close, while each scene gets its own container below it.
 */
#include "Kiln/scenes/Scenes.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/World.h"
#include "Kiln/scenes/ExtraInstaller.h"
#include "Kiln/scenes/Templates.h"

#include <utility>

namespace Kiln {

namespace {

// Runs all installers of a kind in the order in which they stand in the scene.
template <class Installer>
std::vector<Installer*> Install(const std::vector<std::shared_ptr<SceneObject>>& roots,
                                Container& container) {
    std::vector<Installer*> installers;
    for (const auto& root : roots)
        for (auto* installer : root->GetAllInChildren<Installer>()) {
            installer->InstallBindings(container);
            installers.push_back(installer);
        }
    return installers;
}

std::vector<void (*)(Container&)>& Extras() {
    // Made at first use, because static ExtraInstaller objects in other files may register before
    // this file's own statics exist.
    static std::vector<void (*)(Container&)> extras;
    return extras;
}

void InstallExtras(Container& container) {
    for (const auto install : Extras())
        install(container);
}

} // namespace

ExtraInstaller::ExtraInstaller(void (*install)(Container& container)) { Extras().push_back(install); }

Scenes::Scenes(World& world, Templates& templates) : _world(world), _templates(templates) {}

void Scenes::Load(std::string name, std::any argument) {
    LoadWhenAllowed(std::move(name), std::move(argument))->Allow();
}

std::shared_ptr<SceneLoad> Scenes::LoadWhenAllowed(std::string name, std::any argument) {
    // Takes the place of any request still pending; that one is then never loaded, and its IsDone
    // stays false.
    _pending = std::make_shared<SceneLoad>();
    _pending->_name = std::move(name);
    _pending->_argument = std::move(argument);
    return _pending;
}

void Scenes::LoadPending() {
    _hasJustChanged = _pending && _pending->_isAllowed;
    if (!_hasJustChanged) return;
    // Taken out first, so that a request made while this scene loads stays pending for a later
    // call.
    const auto load = std::exchange(_pending, nullptr);
    // Noted now, because Replace sets _application. After a failed first load, Close drops that
    // container too, and the next load builds it anew.
    const bool isFirst = !_application;
    try {
        Replace(*load);
    } catch (...) {
        LogError("the load of scene " + load->_name, std::current_exception());
        isFirst ? Close() : CloseScene(); // removes what was half loaded
        return;
    }
    load->_isDone.Set(true);
}

void Scenes::Replace(const SceneLoad& load) {
    // Comes before the new name and argument are set, so hooks of the ending scene still see their
    // own.
    CloseScene();
    _name = load._name;
    _argument = load._argument;

    // A copy of the list, which stays whole while AddAsleep gives the roots a new parent.
    const auto roots = _templates.BuildScene(load._name)->Children();
    for (const auto& root : roots)
        _world.AddAsleep(root);

    std::vector<ApplicationInstaller*> applicationInstallers;
    if (!_application) {
        _application = Container::Make();
        applicationInstallers = Install<ApplicationInstaller>(roots, *_application);
        InstallExtras(*_application);
        _application->MakeEager();
    }
    _container = Container::Make(_application);
    Install<SceneInstaller>(roots, *_container);
    InstallExtras(*_container);
    _container->MakeEager();
    // Both containers are complete by now, and no OnCreated has run yet.
    for (const auto& root : roots)
        root->Inject(_container);
    for (auto* installer : applicationInstallers)
        installer->Object().KeepAcrossScenes();
    _world.WakeUp();
    if (!applicationInstallers.empty()) _application->Initialize();
    _container->Initialize();
}

void Scenes::CloseScene() {
    // Objects go before their container, so it isn't disposed yet when their OnDestroyed runs.
    // Close keeps the same order for kept objects and the application container.
    _world.ClearScene();
    if (const auto container = std::exchange(_container, nullptr)) container->Dispose();
    _world.FinishDestroying(); // frees the old scene before the new one is made
}

void Scenes::Close() {
    CloseScene();
    _world.ClearKept();
    if (const auto application = std::exchange(_application, nullptr)) application->Dispose();
    _world.FinishDestroying();
}

} // namespace Kiln
