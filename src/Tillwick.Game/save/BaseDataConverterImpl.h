#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/BaseDataConverter.h"

#include <vector>

namespace Quorvel::Tillwick {

template <class Record> struct SaveKey;

// The keys of the base record, which come first in every save.
class BaseDataConverterImpl : public BaseDataConverter {
public:
    explicit BaseDataConverterImpl(ITimeService& timeService);
    ~BaseDataConverterImpl() override;

    void fillJson(Kiln::JSONObject& json, const BaseData& baseData) const override;
    void fillBaseData(const Kiln::JSONObject& json, BaseData& baseData) const override;
    std::shared_ptr<BaseData> Create() const override;

protected:
    ITimeService& timeService;

private:
    std::vector<SaveKey<BaseData>> _keys;
};

} // namespace Quorvel::Tillwick
