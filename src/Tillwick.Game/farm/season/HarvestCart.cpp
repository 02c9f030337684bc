#include "Tillwick.Game/farm/season/HarvestCart.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Sprite.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/ui/SlerpParticle.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestCart> listed;

void HarvestCart::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestCart>(info)
        .Field("CropsOfSwipe", &HarvestCart::_cropsOfSwipe)
        .Field("FlightSeconds", &HarvestCart::_flightSeconds)
        .Field("Crops", &HarvestCart::_crops)
        .Field("UiCamera", &HarvestCart::_uiCamera)
        .Field("Pile", &HarvestCart::_pile)
        .Field("Animator", &HarvestCart::_animator);
}

void HarvestCart::Throw(const PlotManager& plot) {
    Play(ThrowCrops(plot.PlotButton->Object().transform.Position(), plot.Data->Name));
}

Kiln::Routine HarvestCart::ThrowCrops(Kiln::Vector3 from, std::string crop) {
    for (int i = 0; i < _cropsOfSwipe; ++i) {
        ThrowCrop(from, crop);
        co_await Kiln::Seconds(0.05F);
    }
}

void HarvestCart::ThrowCrop(Kiln::Vector3 from, const std::string& crop) {
    auto* particle = _crops->GetPooledComponent<SlerpParticle>();
    if (!particle) return;
    particle->Object().GetInChildren<Kiln::Image>()->SetPicture({crop});
    SlerpFlight flight{_flightSeconds, _animator, "Loaded", true};
    flight.hitAction = [this, crop] { PileUp(crop); };
    auto cart =
        _uiCamera->ViewportToWorld(Kiln::Camera::Main()->WorldToViewport(_pile->transform.Position()));
    cart.z = _crops->Object().transform.Position().z; // the same depth keeps the flight flat
    particle->SlerpParticlesToUI(from, cart, std::move(flight), *_uiCamera);
}

// Once the cart is full, new crops replace those on top.
void HarvestCart::PileUp(const std::string& crop) {
    const auto& places = _pile->Children();
    const std::size_t top = places.size() / 2;
    const std::size_t place =
        _loaded < places.size() ? _loaded : top + (_loaded - places.size()) % (places.size() - top);
    ++_loaded;
    places[place]->Get<Kiln::Sprite>()->SetPicture({crop});
    places[place]->SetActive(true);
}

} // namespace Quorvel::Tillwick
