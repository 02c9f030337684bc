#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The crops of "main" and of each event's type, read once.
class PlotDatasFactory : public CachingIFactory<std::string, std::shared_ptr<PlotDatas>> {
protected:
    std::shared_ptr<PlotDatas> CreateNew(const std::string& location) override {
        return std::make_shared<PlotDatas>(location);
    }
};

} // namespace Quorvel::Tillwick
