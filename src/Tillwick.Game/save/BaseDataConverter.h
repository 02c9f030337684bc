#pragma once

#include "Kiln/json/JSONObject.h"
#include "Tillwick.Core/BaseData.h"
#include "Tillwick.Core/ITimeService.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

template <class Record> struct SaveKey;

// Turns the player's record into the JSON of the save and back.
class BaseDataConverter {
public:
    virtual ~BaseDataConverter() = default;
    // Adds the record's keys to the object.
    virtual void fillJson(Kiln::JSONObject& json, const BaseData& baseData) const = 0;
    // Sets the record's fields from the object. What is missing or unfit takes its default.
    virtual void fillBaseData(const Kiln::JSONObject& json, BaseData& baseData) const = 0;
    virtual std::shared_ptr<BaseData> Create() const = 0;
};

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

// Also reads the numbers that older versions of the game stored as texts.
class LegacyBaseDataConverter : public BaseDataConverterImpl {
public:
    using BaseDataConverterImpl::BaseDataConverterImpl;

    void fillBaseData(const Kiln::JSONObject& json, BaseData& baseData) const override;
};

} // namespace Quorvel::Tillwick
