#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/json/Json.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

using Kiln::Json;

// The European Economic Area, Britain and Switzerland.
static constexpr std::string_view Europe[] = {
    "AT", "BE", "BG", "CH", "CY", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GB", "GR", "HR", "HU",
    "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MT", "NL", "NO", "PL", "PT", "RO", "SE", "SI", "SK"};

Kiln::Task<> LocalConsentPlatform::StartSDK() {
    if (Trouble == ConsentTrouble::Silent) return Kiln::TaskSource<>().Task();
    if (Trouble == ConsentTrouble::Damaged) Kiln::WriteFileWhole(ProfilePath(), "{");
    return ReadProfile();
}

Kiln::Task<> LocalConsentPlatform::ReadProfile() {
    co_await Kiln::Frames(1); // it never answers inside a call
    if (!std::filesystem::exists(ProfilePath())) co_return;
    const auto profile = Json::Parse(Kiln::ReadFile(ProfilePath()));
    if (!profile.Is(Json::Kind::Object)) throw Kiln::FormatError("The profile is no object.");
    for (const auto& [id, isGranted] : profile.Members())
        _saved[id] = isGranted.Boolean();
    _changed = _saved;
}

std::string LocalConsentPlatform::RegionIdentifier() const {
    const std::string country = Kiln::ApplicationFacts::Current().Country();
    if (country == "US") return "CCPA";
    if (country == "KR") return "PIPA";
    return std::ranges::find(Europe, country) != std::end(Europe) ? "TCF-REJECTALL" : "GLOBAL";
}

bool LocalConsentPlatform::ShouldShowBanner() const {
    return IsEuropean() && !IsAnswered(OneTrustCategories::StoreAccessInformationOnDevice);
}

// Europeans are asked first; others may refuse afterwards.
bool LocalConsentPlatform::IsGranted(const std::string& id, const Answers& answers) const {
    const auto found = answers.find(id);
    return found == answers.end() ? !IsEuropean() : found->second;
}

std::vector<IOneTrustSdk::Choice> LocalConsentPlatform::Categories() const {
    if (!IsEuropean()) return ChoicesOf({OneTrustCategories::SaleOfPersonalData});
    return ChoicesOf({OneTrustCategories::StoreAccessInformationOnDevice,
                      OneTrustCategories::CreateProfilesToPersonalizedAdvertising,
                      OneTrustCategories::UseProfilesToSelectPersonalizedAdvertising,
                      OneTrustCategories::MeasureAdvertisingPerformance,
                      OneTrustCategories::MeasureContentPerformance});
}

std::vector<IOneTrustSdk::Choice> LocalConsentPlatform::Vendors() const {
    if (!IsEuropean()) return {};
    return ChoicesOf({OneTrustCategories::AdVendor, "2"});
}

std::vector<IOneTrustSdk::Choice> LocalConsentPlatform::ChoicesOf(const std::vector<std::string>& ids) const {
    std::vector<Choice> choices;
    for (const auto& id : ids)
        choices.push_back({id, IsGranted(id, _changed)});
    return choices;
}

void LocalConsentPlatform::AnswerAll(bool isGranted) {
    for (const auto& choices : {Categories(), Vendors()})
        for (const auto& choice : choices)
            _changed[choice.Id] = isGranted;
    SaveChanges();
}

void LocalConsentPlatform::SaveChanges() {
    for (const auto& choices : {Categories(), Vendors()})
        for (const auto& choice : choices)
            _changed.emplace(choice.Id, choice.IsGranted); // what was left as it is counts as answered
    _saved = _changed;
    Json profile(Json::Kind::Object);
    for (const auto& [id, isGranted] : _saved)
        profile.Add(id, isGranted);
    Kiln::RunSafely("keeping the consents", [&] { Kiln::WriteFileWhole(ProfilePath(), profile.Print()); });
    _telling = Kiln::MainThread().After(0, [this] { OnConsentValuesChanged.Publish(true); });
}

} // namespace Quorvel::Tillwick
