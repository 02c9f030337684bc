#pragma once

#include "RestlessHands.h"
#include "SharedState.h"

#include <string>
#include <vector>

namespace Driver {

// Carries out a script's commands, on the phone and around it, such as in the store.
class Player : public RestlessHands {
public:
    // Starts the game in this state.
    Player(SharedState& state, const std::string& backendFolder);
    ~Player() { EndRecording(); }

    // Prints a note if the game ignores the tap as stray.
    void Tap(const std::string& path);
    // Also prints the messages that the phone shows meanwhile.
    void Leave(double seconds);
    // Lets the phone sleep with the game in front.
    void Sleep(double seconds);
    // Sets the phone's clock forward, or back if the number is negative.
    void ShiftClock(double secondsAhead) { _time.ShiftClock(secondsAhead); }
    // Moves the phone to a time zone that is this many hours ahead of UTC, or behind it if negative.
    void TravelTo(double hoursAheadOfUtc);
    // Restarts the game in a new process: after a regular end, or as if the phone had killed it.
    void Restart();
    [[noreturn]] void Kill();
    void Resize(Kiln::Vector2 size);
    void TakePicture(const std::string& file) { _phone.screen.TakePicture(file); }
    // Records the sound into the file, until the next recording begins or the game ends.
    void Record(const std::string& file);

    // Like RestlessHands::Fidget. If that ends the game, restarts it.
    void Fidget(int seed, int count);
    // Gives a reward, written as in the tables.
    void Give(const std::string& text);
    // Simulates a fault of ads until the game restarts, by the name of its AdTrouble.
    void SetAdTrouble(const std::string& trouble);
    // The same for bundles of content, by the name of a BundleTrouble.
    void SetBundleTrouble(const std::string& trouble);
    // The same for test payments, by the name of a StoreTrouble. "Settle" lets pending ones go through, and
    // "Refund" gives the last one back.
    void SetStoreTrouble(const std::string& trouble);
    // Simulates a fault of the consent platform, by its ConsentTrouble, or of a partner, by its name. Must be
    // called right after the start, before the game asks them.
    void SetConsentTrouble(const std::string& trouble);
    // Simulates a fault of web pages until the game restarts: the program that shows them is "Missing",
    // "Dies" or "Hangs", or it finds "NoFile".
    void SetPageTrouble(const std::string& trouble);

    // Tells the server what to simulate, as StandIn::Tell takes it. Faults last until told "well", even if
    // the game restarts. A network that is off also stays off.
    void TellBackend(const std::string& what);
    void SwitchNetwork(const std::string& onOrOff);

    // Begins to buy a product, as its row in the shop does.
    void Buy(const std::string& bundleId);
    void Offer(const std::string& bundleId);

    // Throw if the expectation isn't met.
    void Expect(const std::string& path, const std::string& text);
    void ExpectAbsent(const std::string& path);
    // Prints the messages that would come if the player left now for good.
    void PrintMessages();
    // Prints the state of each published campaign.
    void PrintCampaigns();
    void OpenDebugMenu();
    // Opens each screen that the debug menu lists, and throws if one has a text that can't be read. Saves
    // pictures of them if a folder is given.
    void ShowScreens(const std::string& folder);
    // Prints why no interstitial would be shown now. "show" shows one.
    void PrintInterstitials(const std::string& what);
    // Prints what keeps the survey from being shown now.
    void PrintSurvey();
    // Prints all visible objects, or one with its descendants.
    void PrintTree(const std::string& path);

private:
    // Returns the services that live as long as the game. Loads the first scene if there is none yet, so that
    // a fault can be simulated from the start.
    Kiln::Container& GameServices();
    // Returns the services of the farm. Throws while there is no farm.
    Kiln::Container& Farm() const;
    void EndRecording();
    // Opens a screen and returns the faults of its texts. In the shop, checks each section.
    std::string ShowScreen(const std::string& name, const std::string& folder);
    // The same for what is visible now.
    std::string Check(const std::string& screen, const std::string& folder);

    SharedState& _sharedState;
    std::string _recordingFile; // empty: no recording
    std::vector<float> _recording;
};

} // namespace Driver
