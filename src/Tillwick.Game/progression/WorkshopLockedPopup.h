/*
 * Declares the popup's component, which receives its services through Init instead of a
 * constructor.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;

// Tells at which level the workshop opens.
class WorkshopLockedPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const ILocalizationService& texts);
    // Names Init as the method that takes the injected services.
    static constexpr auto Injection = &WorkshopLockedPopup::Init;

    Kiln::Stream<std::string> NeededLevel() const;

private:
    // Null until Init has run, as is the pointer below.
    const GameService* _game = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
