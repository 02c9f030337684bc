/*
 * Carries out a tester's commands on the simulated phone: it touches the game, passes time, causes
 * faults, checks what is visible and prints reports. Touches and time go through Hands, looks go
 * through Eyes, and faults and gifts go straight to the game's services. What must outlast this
 * process, such as the time, the window size and the state of the network, is also written to
 * _sharedState, from which the constructor of the next Player takes it. A command that can't be
 * carried out throws, mostly a Kiln::Error with the reason.
 */
#include "Player.h"

#include "BundleFaults.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/web/WebView.h"
#include "Tillwick.Analytics/local/PartnerReports.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"
#include "Tillwick.DebugMenu/pages/CampaignsDebugMenuPage.h"
#include "Tillwick.Game/ads/interstitials/InterstitialDebug.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"
#include "Tillwick.Game/engagement/survey/SurveyTrigger.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/LocalStore.h"
#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"
#include "Tillwick.Max/LocalAdNetwork.h"

#include <algorithm>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace Driver {

using Kiln::SceneObject;
using Kiln::Vector2;

namespace {

// Prints the messages that the phone will show within this many seconds. If there are any, the title goes
// first.
void PrintPending(Kiln::DateTime now, double seconds, const char* title = "") {
    using namespace Quorvel;
    const auto& folder = Kiln::ApplicationFacts::Current().dataPath;
    for (const auto& [at, text, picture] : Tillwick::MessageFile::Read(folder).pending) {
        // Rounded up before the comparison, so a message due in 59.2 seconds is shown as 60 and
        // still falls within 60.
        const double delay = std::ceil((at - now).TotalSeconds());
        const auto time = TextUtils::FormatSecondsShortWithDays(static_cast<std::int64_t>(delay));
        if (delay <= seconds)
            std::printf("%sAfter %s - %s\n", std::exchange(title, ""), std::string(Kiln::Trim(time)).c_str(),
                        text.c_str());
    }
}

} // namespace

Player::Player(SharedState& state, const std::string& backendFolder)
    : RestlessHands(state.windowSize, state.utcTicks, backendFolder), _sharedState(state) {
    // The base class has already started the game with the shared size and time; the rest of the
    // shared state is applied here, before this constructor's caller can play a frame.
    _time.SetZone(state.hoursAheadOfUtc);
    _network.Server.Tell(state.backendTrouble);
    _network.IsOff = state.isNetworkOff;
}

void Player::Tap(const std::string& path) {
    // Hands::Tap isn't virtual, so taps made inside Hands, as by Type(), don't get the check
    // below.
    Hands::Tap(path);
    if (_phone.input.IsStray()) std::printf("The game ignored the tap on %s as stray\n", path.c_str());
}

void Player::Leave(double seconds) {
    EnterBackground();
    // Read after the game has gone into the background but before time moves on, because the
    // delays count from now.
    PrintPending(_phone.engine.clock.UtcNow(), seconds, "Messages meanwhile:\n");
    Hands::Leave(seconds);
}

void Player::Sleep(double seconds) {
    // Unlike Leave(), this doesn't pause the game: the whole gap reaches it as one very long
    // frame.
    _time.Advance(seconds);
    _phone.PlayFrame(seconds);
    Wait(frameSeconds);
}

void Player::PrintMessages() {
    constexpr int secondsOfYear = 365 * 24 * 60 * 60;
    EnterBackground();
    PrintPending(_phone.engine.clock.UtcNow(), secondsOfYear);
    // Calls the version in Hands, because Player::Leave would print messages again. Zero seconds
    // just bring the game back to the front.
    Hands::Leave(0);
}

void Player::TravelTo(double hoursAheadOfUtc) {
    _sharedState.hoursAheadOfUtc = hoursAheadOfUtc;
    _time.SetZone(hoursAheadOfUtc);
}

void Player::Restart() {
    // Only notes the time and the wish to start again; the process runs on until something else
    // ends it.
    _sharedState.utcTicks = _time.UtcTicks();
    _sharedState.startsAgain = true;
}

void Player::Kill() {
    // The shared state must be written first, as nothing of this process runs after the signal.
    // SIGKILL can't be caught, so the game gets no chance to save or tidy up.
    Restart();
    std::fflush(nullptr); // or the output so far is lost
    ::kill(getpid(), SIGKILL);
    // Reached only if the signal couldn't be sent; the process must end in any case.
    std::abort();
}

void Player::Resize(Vector2 size) {
    _sharedState.windowSize = size;
    _phone.screen.Resize(size);
    Wait(frameSeconds);
}

void Player::Record(const std::string& file) {
    // Saves a recording that is still going on before the next one begins.
    EndRecording();
    _recordingFile = file;
    _phone.engine.mixer.Listener = [this](const std::vector<float>& samples) {
        // Samples gather in memory and reach the file only in EndRecording(), so a Kill() in
        // between loses them.
        _recording.insert(_recording.end(), samples.begin(), samples.end());
    };
}

void Player::EndRecording() {
    _phone.engine.mixer.Listener = nullptr;
    // The exchange hands over the samples and leaves an empty buffer for the next recording.
    // Without a file name there is nothing to save, so calling this twice is harmless.
    if (!_recordingFile.empty())
        Kiln::SoundClip(std::exchange(_recording, {}), Kiln::Mixer::rate).Save(_recordingFile);
    _recordingFile.clear();
}

void Player::Fidget(int seed, int count) {
    if (!RestlessHands::Fidget(seed, count)) Restart(); // the game has ended
}

Kiln::Container& Player::GameServices() {
    // These services belong to the application, not to a scene, so faults can be set before there
    // is a farm. If the container doesn't exist yet, a frame is played to let the game create it.
    const auto& services = _phone.engine.scenes.ApplicationContainer();
    if (!services) Wait(frameSeconds);
    return *services;
}

Kiln::Container& Player::Farm() const {
    auto& services = Services();
    // The scene's container has a GameService only where there is a farm, so this gives commands a
    // clear message in other scenes.
    if (!services.Has(typeid(Quorvel::Tillwick::GameService))) throw Kiln::Error("there is no farm yet");
    return services;
}

void Player::Give(const std::string& text) {
    using namespace Quorvel::Tillwick;
    const auto reward = Reward::parseReward(text);
    Farm().Get<RewardService>().GiveReward(
        {.Reward = reward, .IncomeType = IncomeType::Debug, .CropName = reward.PlotName.value_or("")});
    // Plays a frame so that the game can take up the reward before the next command looks at it.
    Wait(frameSeconds);
}

void Player::SetAdTrouble(const std::string& trouble) {
    using namespace Quorvel::Tillwick;
    GameServices().Get<LocalAdNetwork>().Trouble = Kiln::ParseEnum<AdTrouble>(trouble);
}

void Player::SetBundleTrouble(const std::string& trouble) {
    GameServices().Get<BundleFaults>().Trouble = Kiln::ParseEnum<BundleTrouble>(trouble);
}

void Player::SetStoreTrouble(const std::string& trouble) {
    using namespace Quorvel::Tillwick;
    auto& store = GameServices().Get<LocalStore>();
    // Settle and Refund are actions, not lasting troubles. They are handled before the parsing and
    // leave the current trouble as it is.
    if (trouble == "Settle") return store.Settle();
    if (trouble == "Refund") return store.Refund();
    store.Trouble = Kiln::ParseEnum<StoreTrouble>(trouble);
}

void Player::SetConsentTrouble(const std::string& trouble) {
    using namespace Quorvel::Tillwick;
    auto& services = GameServices();
    // One command serves two services: these two words are troubles of the consent platform, and
    // any other is read as the partner whose reports fail. Setting one leaves the other unchanged.
    if (trouble == "Silent" || trouble == "Damaged")
        services.Get<LocalConsentPlatform>().Trouble = Kiln::ParseEnum<ConsentTrouble>(trouble);
    else
        services.Get<PartnerReports>().Failing = Kiln::ParseEnum<Partner>(trouble);
}

void Player::SetPageTrouble(const std::string& trouble) {
    // Puts a faulty program in place of the one that shows pages.
    static const std::string own = Kiln::PageProgram::Path();
    // Each entry is the body of a shell script. Dies ends at once; Hangs reads its requests from
    // descriptor 3 but never answers; NoFile deletes the pages in the folders beside the script
    // and then becomes the real program. Missing has no body, so no file is written and the path
    // leads nowhere.
    static const std::map<std::string, std::string> programs = {
        {"Missing", ""},
        {"Dies", "exit"},
        {"Hangs", "exec cat <&3 >/dev/null"},
        {"NoFile", "rm \"${0%/*}\"/*/*.html; exec '" + own + "'"},
    };
    const auto program = programs.find(trouble);
    // Checked before anything changes, so an unknown word leaves the page program as it was.
    if (program == programs.end()) throw Kiln::FormatError("there is no web fault " + trouble);
    const auto file = Kiln::ApplicationFacts::Current().dataPath + "/pages-" + trouble;
    Kiln::PageProgram::Path() = file;
    Kiln::WebView::LongestSilence = 8; // about as in players' games
    if (program->second.empty()) return;
    Kiln::WriteFileWhole(file, "#!/bin/sh\n" + program->second + "\n");
    // The script is started as a program, so its owner needs the right to execute it.
    std::filesystem::permissions(file, std::filesystem::perms::owner_all);
}

void Player::TellBackend(const std::string& what) {
    _network.Server.Tell(what);
    // Stores the trouble that the server reports afterwards, not the command, since the
    // constructor passes this text to Tell() in the next process. It is copied into a fixed array,
    // because a std::string could point to memory of this process alone.
    std::snprintf(_sharedState.backendTrouble, sizeof _sharedState.backendTrouble, "%s",
                  _network.Server.Trouble().c_str());
}

void Player::SwitchNetwork(const std::string& onOrOff) {
    // Rejects other words first, as the comparison below would take them all for "on".
    if (onOrOff != "on" && onOrOff != "off") throw Kiln::FormatError("the network can only be on or off");
    _network.IsOff = _sharedState.isNetworkOff = onOrOff == "off";
}

void Player::Buy(const std::string& bundleId) {
    using namespace Quorvel::Tillwick;
    auto& store = Farm().Get<IAPManager>();
    const auto* item = IAPManager::Items.Find(bundleId);
    if (!item) throw Kiln::Error("there is no product " + bundleId);
    store.BuyIAP(**item, "store");
    Wait(frameSeconds);
}

void Player::Offer(const std::string& bundleId) {
    using namespace Quorvel::Tillwick;
    // An empty reason means that the bundle may be offered. Otherwise the reason becomes the
    // error, and no offer is made.
    const auto reason = Farm().Get<BundleChoice>().ReasonAgainst(bundleId);
    if (!reason.empty()) throw Kiln::Error(reason);
    Farm().Get<OfferManager>().ForceCreateOffer({bundleId});
}

void Player::Expect(const std::string& path, const std::string& text) {
    const std::string shown = _eyes.TextOf(_eyes.FindOne(path));
    // Part of the shown text is enough: "5" is found in "15 coins", and an empty text in anything
    // visible. FindOne() has already thrown if the path matches no object or several.
    if (shown.find(text) == std::string::npos)
        throw Kiln::Error(path + " says \"" + shown + "\", not \"" + text + "\"");
}

void Player::ExpectAbsent(const std::string& path) {
    // Matches by ending as well, so a short path fails if it fits anything on the screen; the
    // message names the first match.
    const auto found = _eyes.Find(path);
    if (!found.empty()) throw Kiln::Error(found[0].path + " is visible");
}

void Player::PrintTree(const std::string& path) {
    const auto all = _eyes.Look();
    // For the whole tree, an empty Sight serves as the top, with depth 0.
    const Sight top = path.empty() ? Sight() : _eyes.FindOne(path);
    const auto faults = _eyes.Faults();
    for (const auto& [object, place, depth, part] : all) {
        // The added slash keeps out siblings whose names merely begin the same: "Shelf" takes
        // "Shelf/Jar" but not "Shelf[2]" or "Shelfboard/Jar".
        if (!path.empty() && place != top.path && !place.starts_with(top.path + "/")) continue;
        const auto* label = object->Get<Kiln::Text>();
        const std::string text = part ? part->text : label ? label->VisibleText() : "";
        const std::string says = label || (part && part->isText) ? "  \"" + text + "\"" : "";
        // For a root without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole path
        // is the name.
        const std::string name = place.substr(place.rfind('/') + 1);
        // A page's parts carry the object of their web view, so a fault of that object mustn't be
        // printed at each of them.
        const auto fault = part ? faults.end() : faults.find(object);
        const std::string mark = fault == faults.end() ? "" : "  !! " + fault->second;
        // Two spaces for each level below the top: a sight at depth 5 under a top at depth 3 is
        // indented by four.
        std::printf("%*s%s%s%s\n", 2 * (depth - top.depth), "", name.c_str(), says.c_str(), mark.c_str());
    }
}

void Player::PrintCampaigns() {
    using Quorvel::Tillwick::CampaignsDebugMenuPage;
    auto& farm = Farm().Get<Quorvel::GameInstantiator>().Container;
    std::printf("%s%s", CampaignsDebugMenuPage::Lifecycles(farm).c_str(),
                CampaignsDebugMenuPage::Gates(farm).c_str());
}

void Player::OpenDebugMenu() {
    using namespace Quorvel::Tillwick;
    DebugMenuManager::Open(Farm().Get<GameService>(), Farm().Get<Quorvel::GameInstantiator>());
    Wait(frameSeconds);
}

void Player::ShowScreens(const std::string& folder) {
    if (!folder.empty()) std::filesystem::create_directories(folder);
    OpenDebugMenu();
    Wait(0.5);
    Tap("pages/Screens");
    Wait(0.5);
    // Keeps the names instead of the objects, because each is needed later to search for the
    // command in another process.
    std::vector<std::string> names;
    for (const auto& command : _eyes.FindOne("rows/commands").object->Children())
        names.push_back(command->Name());
    // Opens each screen in a process of its own, and restores the files afterwards, because some screens
    // close only after an answer that changes the farm.
    const std::string& data = Kiln::ApplicationFacts::Current().dataPath;
    const Kiln::TemporaryFolder files;
    const auto everything = std::filesystem::copy_options::recursive;
    std::filesystem::copy(data, files.Path(), everything);
    std::string faults;
    for (const auto& name : names) {
        // Output still in the buffer would be copied by the fork and printed twice.
        std::fflush(nullptr);
        // The child gets a copy of the game with the debug menu open. The parent's game stands
        // still meanwhile, so each screen starts from the same state.
        const pid_t game = fork();
        if (game == 0) {
            const auto fault = ShowScreen(name, folder);
            std::printf("%s", fault.c_str());
            std::fflush(nullptr);
            // Ends the child without the exit handlers it inherited from the parent. The exit code
            // is all that the parent learns from it directly.
            std::_Exit(fault.empty() ? 0 : 1);
        }
        int status = 0;
        waitpid(game, &status, 0);
        // Also not 0 if the child crashed, so a screen that brings down the game is listed too,
        // and the loop goes on.
        if (status != 0) faults += (faults.empty() ? "" : ", ") + name;
        std::filesystem::copy(files.Path(), data,
                              everything | std::filesystem::copy_options::overwrite_existing);
    }
    if (!faults.empty()) throw Kiln::Error("there are texts that can't be read: " + faults);
}

// The try covers the whole function, so a standard exception becomes a line of the report.
// Otherwise it would leave the child's branch in ShowScreens() and unwind into code that is the
// parent's.
std::string Player::ShowScreen(const std::string& name, const std::string& folder) try {
    Type("Screens/search", name);
    Tap("commands/" + name);
    WaitLong(2);
    std::string report = Check(name, folder);
    // The shop is divided into tabs, so after the first check each active tab is opened and
    // checked as well.
    if (name != "Shop") return report;
    std::vector<std::string> sections;
    for (const auto& tab : _eyes.FindOne("bar/tabs").object->Children())
        if (tab->IsActive()) sections.push_back(tab->Name());
    for (const auto& section : sections) {
        Tap("tabs/" + section);
        WaitLong(2);
        report += Check(name + " " + section, folder);
    }
    return report;
} catch (const std::exception& error) {
    return name + ": " + error.what() + "\n";
}

std::string Player::Check(const std::string& screen, const std::string& folder) {
    // Taken before the search for faults, so there is a picture of faultless screens too.
    if (!folder.empty()) TakePicture(folder + "/" + screen + ".png");
    const auto faults = _eyes.Faults();
    if (faults.empty()) return "";
    std::string report;
    // The faults are known by object only; this second look supplies the paths. Page parts are
    // skipped because they share the object of their view, which is already in the list.
    for (const Sight& sight : _eyes.Look())
        if (const auto fault = faults.find(sight.object); fault != faults.end() && !sight.part)
            report += screen + ": " + sight.path + " \"" + _eyes.TextOf(sight) + "\" " + fault->second + "\n";
    return report;
}

void Player::PrintInterstitials(const std::string& what) {
    auto& ads = Farm().Get<Quorvel::Tillwick::InterstitialDebug>();
    if (what != "" && what != "show") throw Kiln::FormatError("after interstitials, only show is allowed");
    const auto text = what == "show" ? ads.DebugShowInterstitial(Quorvel::AdPlacement::goalsReward) + "\n"
                                     : ads.DebugCampaignStatus() + "\n\n" + ads.DebugStatus();
    std::printf("%s", text.c_str());
}

void Player::PrintSurvey() {
    std::printf("%s\n", Farm().Get<Quorvel::Tillwick::SurveyTrigger>().DescribeEligibility().c_str());
}

} // namespace Driver
