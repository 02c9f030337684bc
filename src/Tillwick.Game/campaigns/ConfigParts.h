#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

// What the contents of several campaigns are made of.

enum class ConfigCurrencyType { INVALID, FREE, GEMS, IAP, AD };

// What a step costs.
struct CurrencyConfig {
    ConfigCurrencyType Currency = ConfigCurrencyType::INVALID;
    std::optional<std::int64_t> Amount; // of gems
    std::string IapId;                  // a product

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
