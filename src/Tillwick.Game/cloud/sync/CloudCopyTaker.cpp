#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/login/CloudPlayerId.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include <algorithm>

namespace Quorvel::Tillwick {

bool CloudCopyTaker::Take(const CloudCopy& copy) {
    if (!copy.Farm) return false;
    auto* game = _game.Current();
    const auto& left = game ? game->Player : dynamic_cast<const PlayerData&>(_atStart);
    auto save = Kiln::Json::ParseSave(CloudPlayerId::AlignToKestrun(copy.CloudJson, _account.PlayerId()));
    left.NoAds.AddTo(save);
    for (const auto& note : left.PurchaseNotes) {
        auto kept = *note;
        // The other farm gets this purchase again, but it was only one sale.
        if (std::ranges::count(left.DeliveredTransactionIds, note->TransactionId) > 0) kept.IsReported = true;
        kept.AddTo(save);
    }
    const std::string json = save.PrintSave();
    if (!_saveLoad.SaveRawJson(json, Consts::SaveReasonCloudLoad)) return false;
    _saveLoad.SetSuppressPlayerWrites(true); // until the farm is loaded, the old progress is still in memory
    _known.AddTaken(_account.PlayerId(), copy.LastSaved());
    _sync.MarkProgressRestored(json);
    if (game) game->ReloadMain();
    return true;
}

} // namespace Quorvel::Tillwick
