/*
 * Simulates a consent platform with two maps of answers: _changed takes the edits and feeds the
 * pages, while _saved answers the game. Starting fills both from the profile, so it has to finish
 * before the answers are used. An edit is first translated to its name in the profile and may pull
 * related answers along. Saving then fills in the open questions, copies _changed to _saved,
 * writes the profile and notifies on a later tick. The country decides which questions exist and
 * what an open one counts as: allowed outside Europe, refused in Europe, with a special rule for
 * AdInterest.
 */
#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

using namespace OneTrustCategories;
using Kiln::Json;

// The European Economic Area, Britain and Switzerland.
static constexpr std::string_view Europe[] = {
    "AT", "BE", "BG", "CH", "CY", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GB", "GR", "HR", "HU",
    "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MT", "NL", "NO", "PL", "PT", "RO", "SE", "SI", "SK"};

// The purposes that Europeans are asked about, each with the partners that need it. Making and using
// advertising profiles are a single question.
static const std::pair<std::string, std::vector<std::string>> Purposes[] = {
    {StoreAccessInformationOnDevice, {}},
    {CreateProfilesToPersonalizedAdvertising, {AdVendor}},
    {MeasureAdvertisingPerformance, {AdVendor, AttributionVendor}},
    {MeasureContentPerformance, {}},
};
// NameOf accepts only these vendors, and Questions and the vendor page list them, so a partner
// used in Purposes has to be here too.
static const std::string Partners[] = {AdVendor, AttributionVendor};
// Ads pay for the game, so measuring them is allowed until the player objects.
static const std::string AdInterest = std::string(MeasureAdvertisingPerformance) + "_LI";

// The partners' libraries in the game, each with the question that decides about it. Crashes are always
// reported.
static const std::pair<std::string, std::string> Sdks[] = {
    {"AppLovin", AdVendor},
    {"AdQuality", AdVendor},
    {"AppsFlyer", AttributionVendor},
    {"Firebase", MeasureContentPerformance},
    {"Facebook", StoreAccessInformationOnDevice},
    {"Crashlytics", ""},
};

// Returns the name of an answer in the profile, or "" if this platform doesn't ask about it.
static std::string NameOf(ConsentScope scope, const std::string& id) {
    // Several ids can lead to one answer: the libraries AppLovin and AdQuality both give the name
    // of AdVendor, so they are allowed or refused together with that vendor. A category's id is
    // returned without a check.
    switch (scope) {
    case ConsentScope::Category:
        return id;
    case ConsentScope::CategoryInterest:
        return id == MeasureAdvertisingPerformance ? AdInterest : "";
    case ConsentScope::Vendor:
        return std::ranges::find(Partners, id) != std::end(Partners) ? id : "";
    case ConsentScope::Sdk: {
        const auto sdk = std::ranges::find(Sdks, id, &std::pair<std::string, std::string>::first);
        return sdk == std::end(Sdks) ? "" : sdk->second;
    }
    default:
        return "";
    }
}

Kiln::Task<> LocalConsentPlatform::StartSDK() {
    // Nothing completes this source, so the caller needs a time limit of its own, as
    // OneTrustWrapper::Setup has.
    if (Trouble == ConsentTrouble::Silent) return Kiln::TaskSource<>().Task();
    // A lone opening brace isn't valid JSON, so ReadProfile fails on it. This overwrites the
    // answers kept on the device.
    if (Trouble == ConsentTrouble::Damaged) Kiln::WriteFileWhole(ProfilePath(), "{");
    return ReadProfile();
}

Kiln::Task<> LocalConsentPlatform::ReadProfile() {
    co_await Kiln::Frames(1); // never finishes inside the call
    // Without a file both maps stay empty, so all questions are still open.
    if (!std::filesystem::exists(ProfilePath())) co_return;
    const auto profile = Json::Parse(Kiln::ReadFile(ProfilePath()));
    // Valid JSON can still be of the wrong kind, such as a list, which has no named answers.
    if (!profile.Is(Json::Kind::Object)) throw Kiln::FormatError("The profile isn't a JSON object.");
    for (const auto& [name, isGranted] : profile.Members())
        _saved[name] = isGranted.Boolean();
    // Edits start from the saved answers. Otherwise the next save would replace them with the
    // edited ones and defaults.
    _changed = _saved;
}

std::string LocalConsentPlatform::RegionIdentifier() const {
    const std::string country = Kiln::ApplicationFacts::Current().Country();
    if (country == "US") return "CCPA";
    if (country == "KR") return "PIPA";
    // IsEuropean compares with the same text, so both have to change together. ParseRegulation
    // also has to know the names returned here.
    return std::ranges::find(Europe, country) != std::end(Europe) ? "TCF-REJECTALL" : "GLOBAL";
}

bool LocalConsentPlatform::ShouldShowBanner() const {
    // One question can stand for the rest, because SaveChanges fills in all questions of the
    // region at once.
    return IsEuropean() && !IsAnswered(StoreAccessInformationOnDevice);
}

std::vector<std::string> LocalConsentPlatform::Questions() const {
    if (!IsEuropean()) return {SaleOfPersonalData};
    // These two aren't in Purposes, so they are listed here; without them AnswerAll would leave
    // them as they were.
    std::vector<std::string> questions = {UseProfilesToSelectPersonalizedAdvertising, AdInterest};
    for (const auto& [purpose, _] : Purposes)
        questions.push_back(purpose);
    questions.insert(questions.end(), std::begin(Partners), std::end(Partners));
    return questions;
}

bool LocalConsentPlatform::IsGranted(ConsentScope scope, const std::string& id) const {
    // Reads only saved answers, so edits on an open page don't reach the partners early.
    return IsGranted(NameOf(scope, id), _saved);
}

bool LocalConsentPlatform::IsGranted(const std::string& name, const Answers& answers) const {
    const auto found = answers.find(name);
    if (found != answers.end()) return found->second;
    if (!IsEuropean()) return true; // allowed until the player refuses
    // Older profiles lack AdInterest. Players who refused the purpose refused this too.
    return name == AdInterest && (ShouldShowBanner() || IsGranted(MeasureAdvertisingPerformance, answers));
}

void LocalConsentPlatform::UpdateConsentValue(ConsentScope scope, const std::string& id, bool isGranted,
                                              bool withRelated) {
    const auto name = NameOf(scope, id);
    // Ids that this platform doesn't ask about are ignored, which keeps a nameless answer out of
    // the profile.
    if (name.empty()) return;
    _changed[name] = isGranted;
    if (withRelated) UpdateRelated(name, isGranted);
}

void LocalConsentPlatform::UpdateRelated(const std::string& category, bool isGranted) {
    // The player sees one question for both, so using profiles has to follow making them.
    if (category == CreateProfilesToPersonalizedAdvertising)
        _changed[UseProfilesToSelectPersonalizedAdvertising] = isGranted;
    // This works one way only: refusing consent also objects to the legitimate interest, but
    // allowing it again leaves an objection in place.
    if (category == MeasureAdvertisingPerformance && !isGranted) _changed[AdInterest] = false;
    if (!IsEuropean()) return; // only Europeans are asked about partners
    // Allowing a purpose is useless while all its partners are refused.
    const auto isAllowed = [this](const std::string& partner) { return IsGranted(partner, _changed); };
    // If AdVendor and AttributionVendor are both refused, allowing ad measurement turns both on.
    // If one of them is allowed, the other stays refused. Refusing a purpose leaves its partners
    // alone.
    for (const auto& [purpose, partners] : Purposes)
        if (isGranted && purpose == category && std::ranges::none_of(partners, isAllowed))
            for (const auto& partner : partners)
                _changed[partner] = true;
}

void LocalConsentPlatform::AnswerAll(bool isGranted) {
    // Covers the partners and AdInterest as well, so UpdateRelated isn't needed here. Edits not
    // yet saved are overwritten.
    for (const auto& question : Questions())
        _changed[question] = isGranted;
    SaveChanges();
}

void LocalConsentPlatform::SaveChanges() {
    // Questions left unchanged also count as answered.
    for (const auto& question : Questions())
        _changed.emplace(question, IsGranted(question, _changed));
    // The gaps have to be filled before this copy, because the default of AdInterest depends on
    // ShouldShowBanner, which reads _saved. On a European's first save without any edits,
    // AdInterest is therefore stored as allowed and the purposes as refused.
    _saved = _changed;
    Json profile(Json::Kind::Object);
    for (const auto& [name, isGranted] : _saved)
        profile.Add(name, isGranted);
    // _saved is already replaced, so this run uses the new answers even if writing fails.
    Kiln::RunSafely("saving the consents", [&] { Kiln::WriteFileWhole(ProfilePath(), profile.Print()); });
    // The published value is just true; receivers read the answers back through IsGranted, and by
    // then _saved holds them.
    _pendingNotification = Kiln::MainThread().After(0, [this] { OnConsentValuesChanged.Publish(true); });
}

// Returns the placeholder of a game text. The pages get it in the player's language.
static std::string Text(const std::string& key) { return "{{Consent." + key + "}}"; }

Json LocalConsentPlatform::DataForPreferenceCenter() const {
    Json groups(Json::Kind::Array);
    // Outside Europe the only question is the sale of data. The libraries below are listed in all
    // regions.
    if (!IsEuropean())
        groups.Add(DescribeCategory(SaleOfPersonalData));
    else
        for (const auto& [purpose, _] : Purposes)
            groups.Add(DescribeCategory(purpose));
    Json sdks(Json::Kind::Array);
    for (const auto& [id, question] : Sdks)
        sdks.Add(Json::Object({{"id", id}, {"description", Text(id)}, {"canChoose", !question.empty()}}));
    return Json::Object({{"groups", groups}, {"sdks", sdks}});
}

Json LocalConsentPlatform::DescribeCategory(const std::string& id) const {
    // The profile question covers two answers, so its switch is on only if both are allowed. If
    // making profiles is allowed but using them isn't, it shows as off. For other purposes isWhole
    // is true and changes nothing.
    const bool isWhole = id != CreateProfilesToPersonalizedAdvertising ||
                         IsGranted(UseProfilesToSelectPersonalizedAdvertising, _changed);
    const bool hasInterest = id == MeasureAdvertisingPerformance;
    return Json::Object({
        {"CustomGroupId", id},
        {"GroupName", Text(id)},
        {"GroupDescription", Text(id + ".Body")},
        {"GroupDetails", Text(id + ".Details")},
        {"GroupExample", Text(id + ".Example")},
        {"IsRefusal", id == SaleOfPersonalData},
        {"HasLegitimateInterest", hasInterest},
        {"uiControlState", isWhole && IsGranted(id, _changed)},
        {"uiControlState_LI", hasInterest && IsGranted(AdInterest, _changed)},
    });
}

Json LocalConsentPlatform::DataForVendorList() const {
    Json vendors(Json::Kind::Array);
    // Reads the unsaved answers, so a partner that UpdateRelated has turned on shows as on before
    // saving.
    for (const auto& id : Partners)
        vendors.Add(Json::Object({{"id", id},
                                  {"name", Text(id)},
                                  {"description", Text(id + ".Body")},
                                  {"details", Text(id + ".Details")},
                                  {"vendorConsentToggleIsOn", IsGranted(id, _changed)}}));
    return Json::Object({{"vendors", vendors}});
}

Json LocalConsentPlatform::UnsavedStates(ConsentScope scope) const {
    Json states(Json::Kind::Object);
    // Only vendors and libraries are reported; other scopes give an empty object. A library shows
    // the state of its question, so refusing AdVendor turns off both AppLovin and AdQuality.
    if (scope == ConsentScope::Vendor)
        for (const auto& id : Partners)
            states.Add(id, IsGranted(id, _changed));
    if (scope == ConsentScope::Sdk)
        for (const auto& [id, question] : Sdks)
            states.Add(id, IsGranted(question, _changed));
    return states;
}

} // namespace Quorvel::Tillwick
