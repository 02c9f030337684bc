#pragma once

namespace Quorvel::Tillwick {

class SaveKeys;

// What the save keeps about a game without ads.
struct NoAdsRecord {
    bool HasNonNoAdsPurchase = false; // something else was bought for money

    void ListKeys(SaveKeys& keys);
};

} // namespace Quorvel::Tillwick
