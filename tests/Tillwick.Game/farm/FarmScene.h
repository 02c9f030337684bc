#pragma once

#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/input/Input.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/SaveServices.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class PlotManager;

// Fake ads: a test says when one has been watched to the end.
struct TestAds : IRewardedAdLauncher, ISunAdCooldown, IWelcomeAdCooldown {
    void RequestReward(AdPlacement placement) override { requested.push_back(placement); }
    Kiln::Stream<AdPlacement> RewardEarned() const override { return earned; }
    Kiln::ReadOnlyProperty<bool> EntryReady() const override { return Kiln::Property<bool>(true); }
    Kiln::ReadOnlyProperty<bool> Available() const override { return Kiln::Property<bool>(true); }
    void MarkWatched() override { ++sunAdsWatched; }

    std::vector<AdPlacement> requested;
    Kiln::Subject<AdPlacement> earned;
    int sunAdsWatched = 0;
};

// The farm with its real services and saves, in a scene without pictures. The tables must exist first.
// Installers can add other parts of the game.
class FarmScene {
    Kiln::TemporaryFolder _folder; // has the scene and its templates
    Kiln::Settings _keys;

public:
    using Bindings = std::function<void(Kiln::Container&)>;
    explicit FarmScene(Kiln::Settings keys, GameSettings settings = {}, Bindings otherParts = nullptr);
    ~FarmScene();

    void Frame(int count = 1) { Play(count / 60.0); }
    void Play(double seconds, double frameSeconds = 1.0 / 60) { time.Play(engine, seconds, frameSeconds); }
    // Puts the game into the background for this long.
    void Leave(double seconds);
    // Starts the game again from its last save, as if it had been killed.
    void Restart(const std::string& location = MainArguments::DEFAULT_ID) {
        Start(location);
        Frame(4); // until the time away is counted
    }
    // Like Restart, but runs no frame.
    void Start(const std::string& location = MainArguments::DEFAULT_ID);

    template <class T> T& Get() const { return engine.scenes.SceneContainer()->Get<T>(); }
    GameService& Game() const { return Get<GameService>(); }
    PlotManager& Plot(int position) const;
    // Unlocks a plot for free, with the crop that it already has.
    PlotManager& Open(int position) const;

    Kiln::ManualTime time;
    Kiln::Input input{nullptr};
    Kiln::Engine engine;
    GameSettings settings;
    const Bindings otherParts;
    std::optional<SaveServices> saves;
    TestAds ads;
    Kiln::Property<bool> harvestGoesOn{false};
    int flownToTractor = 0;
};

} // namespace Quorvel::Tillwick
