/*
 * Writes the player's data at once and tells the caller whether that worked, logging the reason if
 * not.
 */
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

bool NoAdsPersistence::Save(const char* step) {
    const auto problem = std::string("[NoAds] ") + step + " not persisted: ";
    if (_saveLoad.SuppressPlayerWrites()) {
        // Suppressed writes also return false, so callers can't take the change as stored, but
        // they log only a warning, not an exception.
        Debug::LogWarning(problem + "writes suppressed");
        return false;
    }
    const bool isSaved = _saveLoad.SaveAsOne(_player, "no_ads");
    if (!isSaved) Debug::LogException(NonFatalException(problem + "disk full"));
    return isSaved;
}

} // namespace Quorvel::Tillwick
