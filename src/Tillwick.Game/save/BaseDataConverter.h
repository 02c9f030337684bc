#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Core/player/BaseData.h"

#include <memory>

namespace Quorvel::Tillwick {

// Turns the player's record into the JSON of the save and back.
class BaseDataConverter {
public:
    virtual ~BaseDataConverter() = default;
    // Adds the record's keys to the object.
    virtual void fillJson(Kiln::Json& json, const BaseData& baseData) const = 0;
    // Sets the record's fields from the object. Missing and invalid ones get their default.
    virtual void fillBaseData(const Kiln::Json& json, BaseData& baseData) const = 0;
    virtual std::shared_ptr<BaseData> Create() const = 0;
};

} // namespace Quorvel::Tillwick
