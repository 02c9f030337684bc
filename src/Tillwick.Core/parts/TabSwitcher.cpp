#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Shows one of several objects that lie in the same place, such as the contents of tabs:
// Button: {OnClick: "TabSwitcher.ActivateTab(prices)"}
class TabSwitcher : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<TabSwitcher>(info)
            .Field("Tabs", &TabSwitcher::Tabs)
            .Operation("ActivateTab", &TabSwitcher::ActivateTab);
    }
    void ActivateTab(const Kiln::Ref<Kiln::SceneObject>& tab) {
        for (const auto& each : Tabs)
            if (each != tab) each->SetActive(false);
        tab->SetActive(true);
    }

private:
    std::vector<Kiln::Ref<Kiln::SceneObject>> Tabs;
};

const Kiln::Listed<TabSwitcher> listed;

} // namespace

} // namespace Quorvel
