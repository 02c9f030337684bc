#include "Tillwick.Game/offers/noads/NoAdsRecord.h"

#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

void NoAdsRecord::ListKeys(SaveKeys& keys) { keys.Value("HasNonNoAdsPurchase", HasNonNoAdsPurchase); }

} // namespace Quorvel::Tillwick
