#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

using ConfirmedButtonTest = FarmTest;

TEST_F(ConfirmedButtonTest, HidesItsQuestionWithoutAConfirmation) {
    const auto made = farm.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: card
ConfirmedButton: {Question: question}
children: [{name: question, active: false}]
)yaml",
                                                                    "card"));
    const auto container = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
    container->Bind<ScrollButtonResetHelper>();
    auto& card = farm.engine.world.Copy(*made, container);
    const auto& question = *card.FindChild("question");
    card.Get<ConfirmedButton>()->Tap();
    farm.Play(4.5);
    EXPECT_TRUE(question.IsSetActive());
    farm.Play(1);
    EXPECT_FALSE(question.IsSetActive());

    card.Get<ConfirmedButton>()->Tap();
    card.SetActive(false);
    card.SetActive(true);
    EXPECT_FALSE(question.IsSetActive());
}

} // namespace Quorvel::Tillwick
