#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

// Types that the contents of several campaigns share.

enum class ConfigCurrencyType { INVALID, FREE, GEMS, IAP, AD };

// A price: gems, a product of the store, an ad, or nothing.
struct CurrencyConfig {
    ConfigCurrencyType Currency = ConfigCurrencyType::INVALID;
    std::optional<std::int64_t> Amount; // in gems
    std::string IapId;                  // id of the product

    static const Kiln::JsonTable<CurrencyConfig>& JsonFields();
};

enum class RewardDeliveryLocation { Main };

struct RewardConfig {
    std::int64_t RewardAmount = 1;
    std::string RewardId;
    RewardDeliveryLocation DeliveryLocation = RewardDeliveryLocation::Main;

    static const Kiln::JsonTable<RewardConfig>& JsonFields();
};

enum class TaskType { None };

struct TaskConfig {
    Tillwick::TaskType TaskType = Tillwick::TaskType::None;
    double TaskAmount = 1;

    static const Kiln::JsonTable<TaskConfig>& JsonFields();
};

} // namespace Quorvel::Tillwick
