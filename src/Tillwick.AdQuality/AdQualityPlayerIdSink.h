#pragma once

#include "Tillwick.AdQuality/AdQualityService.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

namespace Quorvel::Tillwick {

// Tells the watch over the ads' quality who plays now.
class AdQualityPlayerIdSink : public IPlayerIdentitySink {
public:
    explicit AdQualityPlayerIdSink(AdQualityService& service) : _service(service) {}
    void SetPlayerId(const std::string& playerId) override { _service.ChangeUserId(playerId); }

private:
    AdQualityService& _service;
};

} // namespace Quorvel::Tillwick
