/*
 * Checks when game sounds and music are audible by mixing single samples and comparing them with
 * the known loudness of the clips. The fixture binds a loader, the player's settings and the audio
 * service into a container; components are made inactive, given their fields, then injected and
 * switched on. Time passes only through Play, so clips and fades are at a known point when they
 * are measured. One test uses an audio device, under SDL's dummy driver.
 */
#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/controls/Button.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "Tillwick.Audio/AudioSwitch.h"
#include "Tillwick.Audio/DefaultAudioLoader.h"
#include "Tillwick.Audio/DynamicAudioSource.h"
#include "Tillwick.Audio/DynamicClip.h"
#include "Tillwick.Audio/RandomClip.h"

#include <cstdlib>

using namespace Quorvel;
using namespace Kiln;

namespace {

// Each sample has the same value, so a single mixed sample shows the volume wherever the clip
// stands. Its 10 seconds outlast the waits between checks in these tests.
AudioClip MakeClip(float loudness) {
    return std::make_shared<SoundClip>(std::vector<float>(10 * Mixer::rate, loudness));
}

class AudioTest : public EngineTest {
protected:
    AudioTest() {
        container->BindInstance<DefaultAudioLoader, IAudioLoader>(loader);
        container->BindInstance(player);
        container->Bind<AudioService>();
    }
    // Makes a component as scenes do: its fields are set before it is injected.
    template <class T> T& Make(const std::string& name) {
        auto& object = engine.world.Make(name);
        // The object must be inactive before the component is added; otherwise the component could
        // start before its fields are set and Wake has injected it.
        object.SetActive(false);
        auto& component = object.AddComponent<T>();
        if constexpr (requires { component.name; }) component.name = name;
        return component;
    }
    void Wake(Component& component) {
        component.Object().Inject(container);
        component.Object().SetActive(true);
    }
    // Returns the volume that is heard now.
    float Heard() {
        float sample = 0;
        engine.mixer.Mix(&sample, 1);
        return sample;
    }

    const std::shared_ptr<Container> container = Container::Make();
    DefaultAudioLoader loader{{{"coin", MakeClip(0.25F)}, {"music", MakeClip(0.5F)}}};
    BaseData player{0};
};

} // namespace

TEST_F(AudioTest, TheShownFarmsSoundSettingApplies) {
    BaseData farmer{0};
    SceneServiceProvider<BaseData> farms;
    AudioService service(&loader, player, &farms);
    const auto coin = MakeClip(0.25F);
    farmer.SoundsOn.Set(false);
    farms.Set(farmer);
    service.Play(coin);
    EXPECT_EQ(Heard(), 0);
    // With no farm shown the player's own setting counts again, and that is still on.
    farms.Clear();
    service.Play(coin);
    EXPECT_GT(Heard(), 0);
}

TEST_F(AudioTest, EffectsAreHeardOnlyWhileSoundsAreOn) {
    auto& clip = Make<DynamicClip>("coin");
    Wake(clip);
    player.SoundsOn.Set(false);
    clip.Play();
    EXPECT_EQ(Heard(), 0);
    player.SoundsOn.Set(true);
    clip.Play();
    clip.Play(); // ignored: two at once would only be louder
    EXPECT_EQ(Heard(), 0.25F);
    // After 3 seconds the same clip may start again while the first one, 10 seconds long, still
    // plays: 0.25 + 0.25 = 0.5.
    Play(3);
    clip.Play();
    EXPECT_EQ(Heard(), 0.5F);
}

TEST_F(AudioTest, UnknownSoundsAreSilent) {
    const LogSink log;
    auto& clip = Make<DynamicClip>("cow");
    Wake(clip);
    clip.Play();
    EXPECT_EQ(Heard(), 0);
    EXPECT_TRUE(log.Has(LogLevel::Warning, "Audioclip not defined for key: cow"));

    // A key given twice is accepted when the loader is made and becomes an error only when it is
    // loaded.
    loader = DefaultAudioLoader({{"coin", MakeClip(0.5F)}, {"coin", MakeClip(0.5F)}});
    EXPECT_THROW(loader.Load("coin"), Error);
}

TEST_F(AudioTest, MusicFollowsItsOwnSwitchAndFades) {
    auto& music = Make<DynamicAudioSource>("music");
    music.isMusic = true;
    music.source = music.Object().AddComponent<SoundSource>();
    music.source->PlayOnCreation = true;
    Wake(music);
    player.SoundsOn.Set(false);
    EXPECT_EQ(Heard(), 0.5F);
    player.MusicOn.Set(false);
    EXPECT_EQ(Heard(), 0);
    player.MusicOn.Set(true);
    music.fadeTo(0, TimeSpan::FromSeconds(2));
    // Halfway through the 2 second fade the volume is about 0.5, so the 0.5 clip is heard at 0.25.
    // The next 1.1 seconds go just past the end of the fade.
    Play(1);
    EXPECT_NEAR(Heard(), 0.25F, 0.01F);
    Play(1.1);
    EXPECT_EQ(music.source->Volume(), 0);
    music.source->SetVolume(1);
    EXPECT_EQ(Heard(), 0.5F); // it played on in silence
}

TEST_F(AudioTest, TheDeviceRestsWhileMusicAndSoundsAreOff) {
    // Must be set before UseDevice, so that SDL opens its dummy driver and the test needs no sound
    // hardware.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    bool isOpen = true;
    // Called only without a device.
    engine.mixer.Listener = [&](const std::vector<float>&) { isOpen = false; };
    const auto isOpenNow = [&] {
        Play(11);
        // Hands out the result and sets the flag back to true, so that each check judges only its
        // own 11 seconds.
        return std::exchange(isOpen, true);
    };
    engine.mixer.UseDevice();
    player.MusicOn.Set(false);
    player.SoundsOn.Set(false);
    SceneServiceProvider<BaseData> farms;
    const AudioSwitch audioSwitch(player, farms);
    EXPECT_FALSE(isOpenNow());

    BaseData farmer{0};
    // A new farmer has music and sounds on. This opens the device although the player's own
    // switches stay off throughout.
    farms.Set(farmer);
    EXPECT_TRUE(isOpenNow());
    farmer.MusicOn.Set(false);
    EXPECT_TRUE(isOpenNow());
    farmer.SoundsOn.Set(false);
    EXPECT_FALSE(isOpenNow());
    farmer.MusicOn.Set(true);
    EXPECT_TRUE(isOpenNow());
}

TEST_F(AudioTest, ARandomClipPlaysOneOfItsSounds) {
    auto& random = Make<RandomClip>("random");
    random.clips = {"coin", "music"};
    Wake(random);
    random.Play();
    // Either clip passes: "coin" gives 0.25 and "music" 0.5.
    EXPECT_GE(Heard(), 0.25F);
}

TEST_F(AudioTest, OddsDecideWhetherASoundPlays) {
    // Odds of 0 and 1 leave nothing to chance. The silent case has to come first, since the 10
    // second clip of the other one would still be heard in the next round.
    for (const char* odds : {"0", "1"}) {
        const std::string yaml = std::string("{name: Duck, DynamicClipWithOdds: {name: coin, odds: ") + odds +
                                 "}, Button: {OnClick: DynamicClipWithOdds.Play}}";
        const auto made = TreeBuilder(engine.templates).Build(Node::Parse(yaml, "Test"));
        engine.world.Copy(*made, container).Get<Button>()->Click();
        EXPECT_EQ(Heard() > 0, std::string(odds) == "1");
    }
}
