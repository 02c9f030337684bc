#pragma once

#include "Journey.h"
#include "RestlessHands.h"

#include <string>
#include <vector>

namespace Driver {

// Does what the commands of a script say, to the phone and to the world around it.
class Player : public RestlessHands {
public:
    // Starts the game, or starts it again, where the journey is.
    Player(Journey& journey, const std::string& backendFolder);
    ~Player() { EndRecording(); }

    // Tells when the game has taken it for a slip.
    void Tap(const std::string& path);
    // Prints the messages that the phone shows meanwhile.
    void Leave(double seconds);
    // The phone sleeps with the game in front.
    void Sleep(double seconds);
    // Somebody sets the phone's clock forward, or back by less than zero.
    void SetClock(double secondsAhead) { _time.SetClock(secondsAhead); }
    // The game ends and starts again in a new process: properly, or as if the phone had killed it.
    void Restart();
    [[noreturn]] void Kill();
    void Resize(Kiln::Vector2 size);
    void TakePicture(const std::string& file) { _phone.screen.TakePicture(file); }
    // Writes what is heard into the file, from now until the next recording or until the game ends.
    void Record(const std::string& file);

    // As RestlessHands do. When that ends the game, it starts again.
    void Fidget(int seed, int count);
    // A reward as the tables write it.
    void Give(const std::string& reward);
    // What goes wrong with ads until the game starts again, by the name of its AdTrouble.
    void TroubleAds(const std::string& trouble);
    // The same with bundles of content, by the name of a BundleTrouble.
    void TroubleBundles(const std::string& trouble);
    // The same with test payments, by the name of a StoreTrouble. "Settle" lets pending ones go through, and
    // "Refund" gives the last one back.
    void TroubleStore(const std::string& trouble);
    // What goes wrong with the consent platform, by the name of a ConsentTrouble, or which partner can't
    // start. To be told before the game asks them, which it does as it starts.
    void TroubleConsents(const std::string& trouble);
    // What goes wrong with pages of the web until the game starts again: the program that shows them is
    // "Missing", "Dies" or "Hangs", or it finds "NoFile".
    void TroublePages(const std::string& trouble);

    // Does something to the game's server, in the words of its StandIn. Trouble lasts until told "well", also
    // when the game starts again; so does a network that is off.
    void TellBackend(const std::string& what);
    void SwitchNetwork(const std::string& onOrOff);

    // Begins to buy a product, as its row in the shop does.
    void Buy(const std::string& bundleId);
    void Offer(const std::string& bundleId);

    // Throw when it is not so.
    void Expect(const std::string& path, const std::string& text);
    void ExpectAbsent(const std::string& path);
    // Prints the messages that would come if the player left now for good.
    void PrintMessages();
    // Prints how far each published campaign is.
    void PrintCampaigns();
    void OpenDebugMenu();
    // Opens each screen of the debug menu, and throws when one has a text that can't be read. Takes their
    // pictures if there is a folder for them.
    void ShowScreens(const std::string& folder);
    // Prints why there is no ad between two parts of the game. "show" shows one.
    void TellOfInterstitials(const std::string& what);
    // Prints what speaks against the survey now.
    void TellOfSurvey();
    // Prints what is visible, or one object with what is below it.
    void PrintTree(const std::string& path);

private:
    // The services of the farm. Throws while the game still starts.
    Kiln::Container& Farm() const;
    void EndRecording();
    // Answers what is wrong with the texts of one screen, in the shop with those of each section.
    std::string ShowScreen(const std::string& name, const std::string& folder);
    // The same for what is visible now.
    std::string Check(const std::string& screen, const std::string& folder);

    Journey& _journey;
    std::string _recordingFile; // none while it is empty
    std::vector<float> _recording;
};

} // namespace Driver
