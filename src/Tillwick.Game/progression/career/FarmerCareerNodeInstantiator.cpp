/*
 * Fills the career's track with nodes while the page is already open. The track is first sized for
 * the whole career table, then one node is made for each row, with a pause after every twelfth
 * level. Two flags on the FarmerCareerContext above this object report progress:
 * GeneratedEnoughNodes once the first level beyond the player's exists, GeneratedAllNodes after
 * the loop.
 */
#include "Tillwick.Game/progression/career/FarmerCareerNodeInstantiator.h"

#include "Kiln/base/Format.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/FarmerCareerContext.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerNodeInstantiator> listed;

void FarmerCareerNodeInstantiator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerNodeInstantiator>(info)
        .Field("DefaultNode", &FarmerCareerNodeInstantiator::DefaultNode)
        .Field("FirstPlace", &FarmerCareerNodeInstantiator::FirstPlace)
        .Field("Step", &FarmerCareerNodeInstantiator::Step);
}

Kiln::Routine FarmerCareerNodeInstantiator::MakeNodes() {
    constexpr int atATime = 12; // enough for all nodes to exist once the page has opened
    const auto& rows = _game->CareerRewardDatas;
    // Levels are numbered from 1 by row, so the row count is also the last level.
    const auto last = static_cast<std::int32_t>(rows.size());
    // Leaves FirstPlace free at both ends. With FirstPlace 100, Step 150 and 10 levels, the height
    // is 200 + 1350 = 1550.
    Object().transform.SetSize(
        {Object().transform.Size().x, 2 * FirstPlace + Step * static_cast<float>(last - 1)});
    auto& page = *Object().GetInParents<FarmerCareerContext>();
    for (const auto& data : rows) {
        MakeNode(data);
        // A player at the last level has no node beyond it, so the last row sets the flag too.
        if (data.Level > _game->Player.Level.Value() || data.Level == last)
            page.GeneratedEnoughNodes.Set(true);
        // Timers run early in a frame, so the new nodes' binders start before they are drawn.
        if (data.Level % atATime == 0) co_await Kiln::Seconds(0);
    }
    page.GeneratedAllNodes.Set(true);
}

void FarmerCareerNodeInstantiator::MakeNode(const CareerRewardData& data) {
    const std::string own = Kiln::Format(ResourcePath, data.CareerItem);
    const bool hasOwn = Kiln::Engine::Current().templates.Has(own);
    auto& node = _instantiator->InstantiateWithObjectContext(hasOwn ? ObjectTemplate(own) : DefaultNode, data,
                                                             &Object());
    node.SetName("Level" + std::to_string(data.Level));
    // Places count down from the upper end: with the same numbers, level 3 is at -400.
    node.transform.SetAnchoredPosition({0, -FirstPlace - Step * static_cast<float>(data.Level - 1)});
}

} // namespace Quorvel::Tillwick
