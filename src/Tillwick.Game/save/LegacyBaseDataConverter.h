#pragma once

#include "Tillwick.Game/save/BaseDataConverterImpl.h"

namespace Quorvel::Tillwick {

// Also reads the numbers that older versions of the game stored as texts.
class LegacyBaseDataConverter : public BaseDataConverterImpl {
public:
    using BaseDataConverterImpl::BaseDataConverterImpl;

protected:
    void ListKeys(SaveKeys& keys, BaseData& record) const override;
};

} // namespace Quorvel::Tillwick
