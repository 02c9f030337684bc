#include "Tillwick.Game/ui/menus/MenuScreens.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/ui/menus/MenuPage.h"
#include "Tillwick.Game/ui/menus/RxPopupOpener.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuScreens> listed;

namespace {

const std::string folder = "Menus/";

// Popups that open over a page, which stays visible below them.
constexpr std::pair<MenuId, MenuId> popupsOfPages[] = {
    {MenuId::FarmerCareerRewardPopup, MenuId::FarmerCareerScreen},
    {MenuId::FarmerCareerTutorialPopup, MenuId::FarmerCareerScreen},
    {MenuId::LanguageSelection, MenuId::Settings},
    {MenuId::xpromoMenu, MenuId::Settings},
    {MenuId::WhatsNewPopup, MenuId::Settings},
    {MenuId::WorkshopLockedPopup, MenuId::MapFullScreen},
    {MenuId::EventLockedPopup, MenuId::MapFullScreen},
};

constexpr Kiln::Anchoring wholeScreen{.min = {0, 0}, .max = {1, 1}, .sizeDelta = {0, 0}};

// Opens the menu of one template file.
class MenuFileOpener : public RxResourcePopupOpener {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<MenuFileOpener>(info).Base<RxResourcePopupOpener>();
    }

    void OnStart() override {
        RxResourcePopupOpener::OnStart();
        // A menu may be followed by another one with the same id and a new context.
        Add(uiState->MenuOpen
                .Filter([this](const auto& menu) { return menu->MenuId == Menus.front() && menu != _shown; })
                .Subscribe([this](const auto&) {
                    HandleMenuActive(false);
                    HandleMenuActive(true);
                }));
    }

    Kiln::Ref<Kiln::SceneObject> Pages;

protected:
    virtual ObjectTemplate Source() const { return path; }
    void OnOpened() override {
        _shown = uiState->MenuOpen.Value();
        if (ContextedMenu::Of(_shown)) InvalidatePopup();
    }

    Kiln::SceneObject* instantiate() override {
        try {
            auto& popup = GameInstantiator::Of(Object()).InstantiateWithSubContext(
                Source(), [this](Kiln::Container& container) { BindContext(container); }, &Object());
            RequireWhole(popup);
            const auto* page = popup.Get<MenuPage>();
            if (page && !page->CoversCounters) Object().SetParent(Pages.Get(), false);
            return &popup;
        } catch (...) {
            Kiln::LogError("making " + path, std::current_exception());
            Add(Kiln::NextFrame().Subscribe([this](std::int64_t) { uiState->MenuOpen.Set(Menu::None); }));
            return nullptr;
        }
    }

private:
    // Fails if a component is broken. Some menus need services that only farms of events have.
    static void RequireWhole(Kiln::SceneObject& popup) {
        const auto parts = popup.GetAllInChildren<Kiln::Component>();
        if (std::ranges::none_of(parts, &Kiln::Component::IsBroken)) return;
        popup.DestroyNow();
        throw Kiln::InvalidOperationError("A component is broken; its error is logged above.");
    }
    void BindContext(Kiln::Container& container) const {
        if (const auto menu = ContextedMenu::Of(_shown)) menu->BindContext(container);
    }

    Menu::Handle _shown;
};

// Opens a popup from the skin of the live campaign of this FrameworkId.
class ContentPopupOpener : public MenuFileOpener {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ContentPopupOpener>(info).Base<MenuFileOpener>();
    }

    std::string FrameworkId;

protected:
    ObjectTemplate Source() const override {
        if (!_lifecycles->CanBuildPopup(CampaignId(), Menus.front()))
            throw Kiln::InvalidOperationError("No loaded campaign has this popup.");
        return *_lifecycles->TryGetPopupPrefab(CampaignId(), Menus.front());
    }
    void OnOpened() override {
        MenuFileOpener::OnOpened();
        if (!CampaignId().empty()) _keepAlive = _lifecycles->KeepAlive(CampaignId());
    }
    // The next campaign may bring another popup.
    void OnClosed() override {
        InvalidatePopup();
        _keepAlive.End();
    }

private:
    std::string CampaignId() const { return _live->ObserveLiveCampaignId(FrameworkId).Value(); }

    Kiln::Need<ICampaignLifecycles> _lifecycles{*this};
    Kiln::Need<const ILiveCampaigns> _live{*this};
    Kiln::Subscription _keepAlive;
};

} // namespace

void MenuScreens::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuScreens>(info).Field("Pages", &MenuScreens::_pages);
}

void MenuScreens::OnStart() {
    // These have no screen here: planting and ads are shown elsewhere.
    _withScreen = {MenuId::None, MenuId::LegacyHUDManagerPopup, MenuId::InterstitialAd};
    for (const MenuId id : Kiln::EnumValues<MenuId>())
        if (Kiln::Engine::Current().templates.Has(folder + Kiln::EnumText(id)))
            MakeOpener<MenuFileOpener>(id);
    for (const auto* type : _campaignTypes)
        for (const MenuId id : type->Popups)
            MakeOpener<ContentPopupOpener>(id).FrameworkId = type->FrameworkId;
    Add(_uiState->MenuOpen.Subscribe([this](const Menu::Handle& menu) { CloseWithoutScreen(*menu); }));
}

template <class Opener> Opener& MenuScreens::MakeOpener(MenuId id) {
    const std::string name = Kiln::EnumText(id);
    auto& object = Kiln::Engine::Current().world.Make(name, &Object());
    object.SetActive(false); // until all fields are set
    object.transform.SetAnchors(wholeScreen);
    auto& opener = object.AddComponent<Opener>();
    opener.Menus = {id};
    for (const auto& [popup, page] : popupsOfPages)
        if (page == id) opener.Menus.push_back(popup);
    if (opener.Menus.size() > 1) object.SetSiblingIndex(0); // behind its popups
    opener.path = folder + name;
    opener.Pages = _pages;
    object.SetActive(true);
    _withScreen.insert(id);
    return opener;
}

void MenuScreens::CloseWithoutScreen(const Menu& menu) {
    if (_withScreen.contains(menu.MenuId)) return;
    Debug::LogWarning("There is no screen for " + Kiln::EnumText(menu.MenuId) + ".");
    _uiState->MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
