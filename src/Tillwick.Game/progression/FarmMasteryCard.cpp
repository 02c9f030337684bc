#include "Tillwick.Game/progression/FarmMasteryCard.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmMasteryCard> listed;

void FarmMasteryCard::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmMasteryCard>(info)
        .Field("Card", &FarmMasteryCard::_card)
        .Field("Picture", &FarmMasteryCard::_picture)
        .Field("Silhouette", &FarmMasteryCard::_silhouette)
        .Field("Name", &FarmMasteryCard::_name);
}

void FarmMasteryCard::OnCreated() {
    _silhouette->SetPicture({_data->IngredientName});
    const auto changes = Kiln::CombineLatest(
        _data->CurrentCardLevel, _data->AchievedLevel, _data->PlatinumLevels, _data->UnlockedPieces.Count(),
        _calendar->NextMonthWith(_data->IngredientName), [](auto...) { return true; });
    // Waits a frame: a new piece may change several of these values, and the card must be up to date before
    // it is drawn.
    const auto toDraw = changes.SwitchMap([](bool) { return Kiln::NextFrame(); });
    // Redraws the card after a resize, or it would be blurred. Waits until the screen itself is sharp again.
    const auto resized = Kiln::ScreenSize().Skip(1).SwitchMap([](auto) { return Kiln::Timer(0.5); });
    Add(Kiln::Merge(toDraw, resized).Subscribe([this](std::int64_t) { Show(); }));
}

void FarmMasteryCard::OnDestroyed() { Kiln::Screen::Free(PictureName()); }

std::string FarmMasteryCard::PictureName() const { return "the card of " + _data->IngredientName; }

void FarmMasteryCard::Show() {
    const bool isUntouched =
        _data->CurrentCardLevel.Value() == CardLevel::Locked && _data->UnlockedPieces.Empty();
    _silhouette->Object().SetActive(isUntouched);
    _name->SetText(Caption());
    _card->SetActive(true);
    const auto area = _picture->Object().transform.Size();
    _picture->SetPicture(Kiln::Screen::Current().DrawInto(PictureName(), *_card, area));
    _card->SetActive(false);
}

// Returns the crop's name, or how many pieces are missing while its card is locked.
std::string FarmMasteryCard::Caption() const {
    const auto level = _data->CurrentCardLevel.Value();
    if (level != CardLevel::Locked) return _texts->Text(PlotData::NameKey(_data->IngredientName));
    const int found = static_cast<int>(_data->UnlockedPieces.Size());
    return _texts->Text("FarmMastery.Missing", {_gacha->cardGridMaxAmount(level) - found});
}

} // namespace Quorvel::Tillwick
