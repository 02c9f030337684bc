/*
 * Sets the pictures, colours and fill of a silo's parts, which are bound by name as fields.
 */
#include "Tillwick.Game/farm/silo/SiloLook.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SiloLook> listed;

void SiloLook::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SiloLook>(info)
        .Field("Walls", &SiloLook::_walls)
        .Field("Lid", &SiloLook::_lid)
        .Field("Coins", &SiloLook::_coins)
        .Field("Window", &SiloLook::_window)
        .Field("Unknown", &SiloLook::_unknown);
}

void SiloLook::SetLook(int visualLevel) {
    // Look 2 uses the pictures "silo/2" and "silo/2-roof", so a new look needs both.
    const std::string picture = "silo/" + std::to_string(visualLevel);
    _walls->SetPicture({picture});
    _lid->SetPicture({picture + "-roof"});
}

void SiloLook::SetFill(float share) { _coins->SetFill(share); }

void SiloLook::SetKnown(bool known) {
    _window->SetActive(known);
    // A known look gets the default colour, which undoes an earlier tint.
    for (const auto& part : {_walls, _lid})
        part->SetColour(known ? Kiln::Colour() : _unknown);
}

} // namespace Quorvel::Tillwick
