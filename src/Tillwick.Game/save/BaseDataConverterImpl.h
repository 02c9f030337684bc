#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/BaseDataConverter.h"

namespace Quorvel::Tillwick {

class SaveKeys;

// Writes and reads the fields of BaseData, which come first in every save.
class BaseDataConverterImpl : public BaseDataConverter {
public:
    explicit BaseDataConverterImpl(ITimeService& timeService) : timeService(timeService) {}

    void fillJson(Kiln::Json& json, const BaseData& baseData) const override;
    void fillBaseData(const Kiln::Json& json, BaseData& baseData) const override;
    std::shared_ptr<BaseData> Create() const override;

protected:
    // Lists the record's keys, in the order of the save.
    virtual void ListKeys(SaveKeys& keys, BaseData& record) const;

    ITimeService& timeService;
};

} // namespace Quorvel::Tillwick
