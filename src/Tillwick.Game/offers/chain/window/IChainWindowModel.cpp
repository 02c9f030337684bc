/*
 * Describes the members and actions of the chain's popup and derives its countdown text.
 */
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/TextUtils.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<IChainWindowModel> listed;

void IChainWindowModel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<IChainWindowModel>(info)
        .Member("TimeLeft", &IChainWindowModel::TimeLeft)
        .Member("Ended", &IChainWindowModel::Ended)
        .Operation("Open", &IChainWindowModel::Open)
        .Operation("CloseByPlayer", &IChainWindowModel::CloseByPlayer);
}

// Built on the virtual SecondsLeft, so an implementation supplies plain seconds and the format
// stays the same for all.
Kiln::Stream<std::string> IChainWindowModel::TimeLeft() const {
    return SecondsLeft().Map(TextUtils::FormatSecondsShortWithDays);
}

} // namespace Quorvel::Tillwick
