#include "Tillwick.Game/progression/research/TechTreeUpgradePopup.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(TechTreeUpgradePopupTest, TheHintsOfLockedNodesLeadToAnOpenOne) {
    RunningGame game;
    game.Get<UIState>().MenuOpen.Set(Menu::TechTreeScreen);
    game.Wait(0.5);
    const auto& screen = *game.phone.engine.world.Find("TechTreeScreen(Clone)");
    const auto hint = screen.GetAllInChildren<TechTreeUpgradePopup>().front()->Requirement().ToProperty();
    const auto& texts = game.Get<ILocalizationService>();
    std::map<std::string, std::shared_ptr<TechTreeNodeState>> nodes; // by the hint that names them
    for (const auto& [id, node] : game.Get<TechTreeNodeStates>())
        nodes[texts.Text("TechTree.Locked", {texts.Text(node->Config().NameKey())})] = node;
    for (const auto& [name, start] : nodes) {
        auto node = start;
        for (int hints = 0; node->IsLocked.Value(); ++hints) {
            ASSERT_LT(hints, 10) << start->ID;
            game.Get<TechTreeRunner>().UpgradePopupNodeState.Set(node);
            ASSERT_TRUE(nodes.contains(hint.Value())) << hint.Value();
            node = nodes.at(hint.Value());
        }
    }
}

} // namespace Quorvel::Tillwick
