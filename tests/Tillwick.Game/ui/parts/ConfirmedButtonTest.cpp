#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

using ConfirmedButtonTest = FarmTest;

TEST_F(ConfirmedButtonTest, TurnsBackWhenNobodyConfirms) {
    const auto made = farm.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: list
ScrollView: {Content: card}
ResetConfirmationOnScrollAndEnable:
children: [{name: card, ConfirmedButton: {Question: question}, children: [{name: question, active: false}]}]
)yaml",
                                                                    "list"));
    const auto container = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
    container->Bind<ScrollButtonResetHelper>();
    const auto& card = *farm.engine.world.Copy(*made, container).FindChild("card");
    const auto& question = *card.FindChild("question");
    farm.Play(0.1);
    card.Get<ConfirmedButton>()->Tap();
    farm.Play(4.5);
    EXPECT_TRUE(question.IsSetActive());
    farm.Play(1);
    EXPECT_FALSE(question.IsSetActive());
}

} // namespace Quorvel::Tillwick
