/*
 * Builds the shop's page one section at a time, gives each section a tab, and chooses where a
 * visit begins. MakeSections is a routine, so RefreshTabs may run while only some of the sections
 * exist. RefreshTabs pairs sections and tabs by their place, so both must be added in the same
 * order and number. A click on a tab doesn't move the view itself, but sets ScrollToContent, as
 * BeginVisit does for presents.
 */
#include "Tillwick.Game/shop/page/MainShopMenuContext.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/ScrollView.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/shop/IDailyGifts.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/page/NewUpgrades.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopMenuContext> listed;

void MainShopMenuContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MainShopMenuContext>(info)
        .Field("Sections", &MainShopMenuContext::_sections)
        .Field("Tabs", &MainShopMenuContext::_tabs)
        .Field("Tab", &MainShopMenuContext::_tab)
        .Field("TabWidths", &MainShopMenuContext::_tabWidths);
}

void MainShopMenuContext::OnCreated() {
    Play(MakeSections());
    Add(_sections->GetInParents<Kiln::ScrollView>()->OnMoved.Raised().Subscribe(
        [this](auto) { RefreshTabs(); }));
    // A visit ends only when no menu is open at all. If the page is hidden and shown again before
    // that, it keeps its position.
    Add(_uiState->MenuIdOpen.Filter([](MenuId menu) { return menu == MenuId::None; })
            .Subscribe([this](MenuId) { _isNewVisit = true; }));
}

void MainShopMenuContext::OnEnabled() {
    // Reads and clears the flag in one step, so enabling the page again during the same visit
    // doesn't scroll it.
    if (std::exchange(_isNewVisit, false)) BeginVisit();
    RefreshTabs(); // new rows may have moved the sections
}

void MainShopMenuContext::BeginVisit() const {
    if (_shop->ScrollToContent.Value()) return;
    const auto step = static_cast<TutorialStep>(_game->CurrentLocation.PlayerGoalStep.Value());
    if (_newUpgrades->AreThere.Value() || step == TutorialStep::automate_carrots) {
        // A height of 1 is the page's top, as 0 is its end in RefreshTabs. Stop comes first, so
        // that a scroll still in motion doesn't carry the view away again.
        auto& view = *_sections->GetInParents<Kiln::ScrollView>();
        view.Stop();
        view.SetPosition({0, 1});
        return;
    }
    // If both wait, the daily gems win, because the first match returns. ToProperty serves only to
    // read the stream's present value.
    for (const char* type : {"IAPUpgrades", "Shoeboxes"})
        if (PresentWaitsIn(type).ToProperty().Value()) return _shop->ScrollToType(type);
}

Kiln::Stream<bool> MainShopMenuContext::PresentWaitsIn(const std::string& type) const {
    if (type == "IAPUpgrades") return _dailyGems->CanBeClaimed();
    if (type == "Shoeboxes") return _shop->ShoeboxesWait();
    // Tabs of all other types never show their badge.
    return Kiln::Just(false);
}

Kiln::Routine MainShopMenuContext::MakeSections() {
    // Taken by reference, because sections are told apart by their address in Content. A copy
    // would match no request to scroll.
    for (const auto& data : _shop->Content) {
        const std::string path = "Farmshop/Content/" + data.Type;
        // A type without a template gets neither a section nor a tab, so the places of the others
        // still match.
        if (!Kiln::Engine::Current().templates.Has(path)) {
            Debug::LogError("The shop can't sell \"" + data.Type + "\": there is no template " + path + ".");
            continue;
        }
        const auto& section = _instantiator->InstantiateWithObjectContext(path, data, _sections.Get());
        // If a tab fails, the routine goes on with the next sections.
        Kiln::RunSafely("the shop's tab " + data.Type, [&] { MakeTab(*section.Get<MainShopSection>()); });
        co_await Kiln::Frames(1);
    }
    RefreshTabs();
}

void MainShopMenuContext::MakeTab(const MainShopSection& section) {
    // Made before the steps that may fail, so that the section still has a tab at its own place.
    auto& tab = _instantiator->Instantiate(_tab, *_tabs);
    tab.SetName(section.Data().Type);
    auto& open = *tab.FindChild("open");
    for (const auto* look : {&tab, &open})
        look->FindChild("picture")->Get<Kiln::Image>()->SetPicture({section.TabPicture});
    if (section.TabTag.IsSet()) _instantiator->Instantiate(section.TabTag, tab);
    tab.SetActive(section.IsVisible.Value());
    // Skip drops the present value, which the line above has just applied. The delay of a frame
    // lets the section react first, because RefreshTabs reads whether it is set active.
    tab.Add(section.IsVisible.Skip(1).DelayFrames(1).Subscribe([this](bool) { RefreshTabs(); }));
    tab.Add(RXExt::SubscribeToActive(PresentWaitsIn(section.Data().Type), *tab.FindChild("badge")));
    tab.Add(tab.Get<Kiln::Button>()->OnClick.Raised().Subscribe(
        [this, &section](auto) { _shop->ScrollToContent.Set(&section.Data()); }));
    // Last, because the text may be missing. The tab works without it.
    open.FindChild("label")->Get<Kiln::Text>()->SetText(_texts->Text("Shop.Tab." + section.Data().Type));
}

void MainShopMenuContext::RefreshTabs() const {
    // The places read below are only right once the layout includes rows that were just added or
    // removed.
    Kiln::RefreshLayout();
    const auto& view = *_sections->GetInParents<Kiln::ScrollView>();
    const bool isAtEnd = view.Position().y < 0.001F; // the last sections can't move up any further
    // The last section that begins less than this far below the view's top is marked. The distance is usually
    // small, because some sections are only one row high.
    const float viewedHeight = isAtEnd ? view.Object().transform.Size().y : 200;
    // Suppose sections begin at -300, 150 and 500. The second is marked, as the last one below
    // 200. At the page's end, in a view 900 high, it is the third.
    const Kiln::SceneObject* marked = nullptr;
    for (std::size_t place = 0; place < _sections->Children().size(); ++place) {
        const auto& section = *_sections->Children()[place];
        auto& tab = *_tabs->Children()[place];
        tab.SetActive(section.IsSetActive()); // a sold-out section stays until the page is left
        if (section.IsSetActive() && section.Get<MainShopSection>()->PlaceInView() < viewedHeight)
            marked = tab.FindChild("open");
    }
    // Runs after the loop above, because a later section can still take the mark. If no section
    // qualifies, marked is null and all tabs are shown closed.
    for (const auto& tab : _tabs->Children()) {
        auto& mark = *tab->FindChild("open");
        const bool isOpen = &mark == marked;
        mark.SetActive(isOpen);
        tab->transform.SetSizeDelta({isOpen ? _tabWidths.y : _tabWidths.x, tab->transform.Size().y});
    }
}

} // namespace Quorvel::Tillwick
