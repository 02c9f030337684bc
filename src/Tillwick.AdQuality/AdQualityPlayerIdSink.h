#pragma once

#include "Tillwick.AdQuality/AdQualityService.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

namespace Quorvel::Tillwick {

// Passes the player's new id to the ad quality service.
class AdQualityPlayerIdSink : public IPlayerIdentitySink {
public:
    explicit AdQualityPlayerIdSink(AdQualityService& service) : _service(service) {}
    void SetPlayerId(const std::string& playerId) override { _service.ChangeUserId(playerId); }

private:
    AdQualityService& _service;
};

} // namespace Quorvel::Tillwick
