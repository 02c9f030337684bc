/*
 * Plays the game on a simulated phone and turns named objects into touches. Reach() asks Eyes for
 * an object's visible places and picks one where a touch gets through; PressAt(), SlideTo() and
 * Release() then move the finger and play frames, so that the game can respond. Time moves only
 * through _time, which the phone and the network also read. SetUpPhone() prepares settings for the
 * whole process and belongs before the first Hands.
 */
#include "Hands.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Random.h"
#include "Kiln/controls/TextInput.h"
#include "Kiln/web/WebView.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

namespace Driver {

using Kiln::SceneObject;
using Kiln::Vector2;

namespace {

// Whether a touch that hits one object also reaches the other, as with a button and its label.
bool HasReached(const SceneObject& hit, const SceneObject& wanted) {
    if (&hit == &wanted || hit.IsBelow(wanted)) return true;
    const SceneObject* taker = PressTaker(&wanted);
    // A button and its label may lie side by side under the object that takes the press. Without
    // the null check, two objects that nobody listens for would count as the same.
    return taker && taker == PressTaker(&hit);
}

} // namespace

const SceneObject* PressTaker(const SceneObject* object) {
    const auto takesPresses = [](const auto& component) {
        return component->IsActive() && (dynamic_cast<const Kiln::IPointerDown*>(component.get()) ||
                                         dynamic_cast<const Kiln::IPointerClick*>(component.get()) ||
                                         dynamic_cast<const Kiln::IPointerDrag*>(component.get()));
    };
    // Climbs to the nearest object with an active component that handles presses, clicks or drags.
    // Returns null if there is none, or if given null.
    while (object && std::ranges::none_of(object->Components(), takesPresses))
        object = object->Parent();
    return object;
}

void SetUpPhone(const std::string& dataFolder) {
    Quorvel::Tillwick::UseServerInside();
    Quorvel::Tillwick::SetUpGame(dataFolder);
    Kiln::WebView::WaitsForPages = true;
    Kiln::WebView::LongestSilence = 60; // a page may be slow on a busy machine
    auto& facts = Kiln::ApplicationFacts::Current();
    // The folder stands for the device, so another folder looks like another phone to the game.
    facts.deviceId = std::filesystem::absolute(dataFolder);
    facts.openLink = [](const std::string& link) { std::printf("The game opens %s\n", link.c_str()); };
}

// Members are set up in the header's order: _network is bound to the transport before _phone takes
// ownership of it. The transport itself doesn't move, so the reference stays valid for as long as
// the phone keeps it.
Hands::Hands(Vector2 screenSize, std::int64_t utcTicks, const std::string& backendFolder)
    : _time(utcTicks), _ownedNetwork(Quorvel::Tillwick::MakeNetwork(_time.Source(), backendFolder)),
      _phone(screenSize, std::nullopt, _time.Source(), std::move(_ownedNetwork)), _eyes(_phone.engine.world) {
    _network.WaitsForNetwork = true;
    // Set before the first scene loads, so that the same start time gives the same random numbers
    // from the beginning.
    Kiln::Random::Shared() = Kiln::Random(static_cast<std::uint64_t>(utcTicks));
    _phone.engine.scenes.Load("Preloader");
}

void Hands::Wait(double seconds) { _time.Play(_phone.engine, seconds, frameSeconds); }

// Two seconds take about 20 frames here, but 120 in Wait().
void Hands::WaitLong(double seconds) { _time.Play(_phone.engine, seconds, 0.1); }

void Hands::Leave(double seconds) {
    EnterBackground();
    // Time jumps without frames, as the game doesn't run meanwhile; the frame after waking lets it
    // notice.
    _time.Advance(seconds);
    _phone.engine.SetPaused(false);
    Wait(frameSeconds);
}

void Hands::WriteSave(const std::string& file) {
    using namespace Quorvel::Tillwick;
    const auto save = Services().Get<ISaveLoad>().BaseDataToJSON(Services().Get<PlayerData>());
    Kiln::WriteFileWhole(file, save.PrintSave());
}

void Hands::Hold(const std::string& path, double seconds) {
    PressAt(Reach(path));
    Wait(seconds);
    Release();
}

// PressAt() plays a frame too, so the finger is down for three frames.
void Hands::Tap(const std::string& path) { Hold(path, 2 * frameSeconds); }

void Hands::Swipe(const std::vector<std::string>& paths) {
    PressAt(Reach(paths.front()));
    try {
        // Each target is looked up only when the finger sets out for it, since objects may move
        // during the swipe.
        for (std::size_t i = 1; i < paths.size(); ++i)
            SlideTo(Reach(paths[i]));
    } catch (const Kiln::Error&) {
        // Lifts the finger before passing the error on, or the next command would start with it
        // still down.
        Release();
        throw;
    }
    Release();
}

void Hands::Drag(const std::string& path, Vector2 distance) {
    const Vector2 start = Reach(path);
    PressAt(start);
    SlideTo(start + distance);
    Release();
}

void Hands::Type(const std::string& path, const std::string& text) {
    // The path may name something inside the field, so its ancestors are searched too. Without a
    // field, nothing is erased before typing.
    const auto* field = _eyes.FindOne(path).object->GetInParents<Kiln::TextInput>();
    Tap(path);
    if (field)
        for (auto left = field->GetText().size(); left > 0; --left)
            _phone.input.EraseBack();
    _phone.input.TypeText(text);
    _phone.input.Submit();
    Wait(frameSeconds);
}

void Hands::PressBack() {
    _phone.input.ReleaseBackKey();
    Wait(frameSeconds);
}

Vector2 Hands::Reach(const std::string& path) {
    const Sight sight = _eyes.FindOne(path);
    const SceneObject& object = *sight.object;
    std::string inTheWay;
    if (sight.part && !sight.part->cover.empty())
        throw Kiln::Error(path + " can't be reached: " + sight.part->cover + " is in the way");
    for (const auto& place : _eyes.PlacesOf(sight)) {
        const Kiln::Graphic* hit = _phone.screen.Hit(place.Centre());
        if (hit && HasReached(hit->Object(), object)) return place.Centre();
        // Keeps the obstacle at the first place, the frontmost, for the message if all places
        // fail.
        if (inTheWay.empty())
            inTheWay = hit ? hit->Object().Path() + " is in the way" : "nothing there takes touches";
    }
    throw Kiln::Error(path + " can't be reached: " + inTheWay);
}

void Hands::PressAt(Vector2 place) {
    _phone.input.PressAt(place);
    Wait(frameSeconds);
}

void Hands::SlideTo(Vector2 place) {
    constexpr int steps = 12;
    // Starts from where the finger is, so a press must come first. The twelve steps take 0.2
    // seconds: from x 100 to 220 it moves 10 a frame.
    const Vector2 start = _phone.input.Pointer().position;
    for (int i = 1; i <= steps; ++i) {
        _phone.input.MoveTo(Mix(start, place, static_cast<float>(i) / steps));
        Wait(frameSeconds);
    }
}

void Hands::Release() {
    _phone.input.ReleaseAt(_phone.input.Pointer().position);
    Wait(2 * frameSeconds); // a second frame, for the effects
}

} // namespace Driver
