#include "Kiln/sound/Mixer.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"

#include <SDL.h>
#include <cstdlib>
#include <gtest/gtest.h>

using namespace Kiln;

using Samples = std::vector<float>;

namespace {

std::shared_ptr<const SoundClip> Clip(const Samples& samples, int rate = Mixer::rate) {
    return std::make_shared<SoundClip>(samples, rate);
}

Samples Next(Mixer& mixer, int count) {
    Samples samples(static_cast<std::size_t>(count));
    mixer.Mix(samples.data(), count);
    return samples;
}

// Returns whether the sound device is open after this time: without it, the Listener is called.
bool IsOpenAfter(Mixer& mixer, double seconds) {
    bool isOpen = true;
    mixer.Listener = [&](const Samples&) { isOpen = false; };
    mixer.Advance(seconds);
    mixer.Listener = nullptr;
    return isOpen;
}

void ForgetDriver() {
    while (SDL_WasInit(SDL_INIT_AUDIO) != 0)
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

} // namespace

TEST(Mixer, MixesByVolumeAndPitchAndForgetsWhatHasEnded) {
    Mixer mixer;
    const auto clip = Clip({0.125F, 0.25F, 0.375F, 0.5F});
    const auto slow = mixer.Play({clip, 0.5F});
    EXPECT_EQ(Next(mixer, 2), (Samples{0.0625F, 0.125F}));
    const auto fast = mixer.Play({clip, 1, 2});
    EXPECT_EQ(Next(mixer, 3),
              (Samples{0.3125F, 0.625F, 0})); // the end of the slow clip, and every second fast sample
    EXPECT_TRUE(slow->ended);
    EXPECT_TRUE(fast->ended);
    const auto unheard = mixer.Play({clip});
    mixer.Advance(1); // without a device
    EXPECT_TRUE(unheard->ended);
    EXPECT_EQ(slow.use_count(), 1);
}

TEST(Mixer, AMutedLoopPlaysOnInSilence) {
    Mixer mixer;
    const auto clip = Clip({0.125F, 0.25F, 0.375F});
    const auto voice = mixer.Play({clip, 1, 1, true});
    Next(mixer, 2);
    mixer.Change(*voice, [](Voice& each) { each.muted = true; });
    EXPECT_GT(Next(mixer, 4)[0], 0); // fades, as a sudden end would click
    EXPECT_EQ(Next(mixer, 4), (Samples{0, 0, 0, 0}));
    mixer.Change(*voice, [](Voice& each) { each.muted = false; });
    Next(mixer, 2);
    EXPECT_EQ(Next(mixer, 3), (Samples{0.125F, 0.25F, 0.375F}));
}

TEST(Mixer, OnlySoundsWithHushTurnTheMusicDown) {
    Mixer mixer;
    mixer.Listener = [](const Samples&) {};
    const auto play = [&](double seconds, float loudness, bool loop, float hush) {
        const auto length = static_cast<std::size_t>(seconds * Mixer::rate);
        const auto clip = Clip(Samples(length, loudness));
        return mixer.Play({.clip = clip, .loop = loop, .hush = hush});
    };
    const auto after = [&](double seconds) {
        for (double time = 0; time < seconds; time += 0.02)
            mixer.Advance(0.02);
        return Next(mixer, 1)[0];
    };
    play(1, 0.5F, true, 0);
    play(1, 0, false, 0);
    EXPECT_EQ(after(0.5), 0.5F);
    play(1, 0, false, 0.5F);
    EXPECT_EQ(after(0.5), 0.25F);
    EXPECT_EQ(after(2), 0.5F);

    const auto otherTune = play(1, 0.125F, true, 1);
    EXPECT_EQ(after(1), 0.125F);
    mixer.Change(*otherTune, [](Voice& voice) { voice.fadesOut = true; });
    EXPECT_EQ(after(3), 0.5F);

    mixer.SetSilent(true);
    EXPECT_EQ(after(1), 0);
    mixer.SetSilent(false);
    EXPECT_EQ(after(1), 0.5F);
}

TEST(Mixer, ManyVoicesAtOnceAreTurnedDown) {
    Mixer mixer;
    const auto clip = Clip({0.3F, 0.6F, -0.6F, 0.1F});
    for (int i = 0; i < 5; ++i)
        mixer.Play({clip});
    const auto heard = Next(mixer, 4);
    EXPECT_FLOAT_EQ(heard[1], 0.95F);
    EXPECT_FLOAT_EQ(heard[2], -0.95F);
    EXPECT_LT(heard[3], 0.2F); // the next sample is turned down too, to avoid distortion
}

TEST(Mixer, ALoopWithAnotherSampleRateHasNoSeam) {
    Mixer mixer;
    const auto clip = Clip({0.25F, 0.75F}, Mixer::rate / 2);
    mixer.Play({.clip = clip, .loop = true});
    EXPECT_EQ(Next(mixer, 5), (Samples{0.25F, 0.5F, 0.75F, 0.5F, 0.25F}));
}

TEST(Mixer, OpensTheDeviceOnlyWhileItIsNeeded) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Mixer mixer;
    const auto isOpenAfter = [&](double seconds) { return IsOpenAfter(mixer, seconds); };
    mixer.UseDevice();
    EXPECT_FALSE(isOpenAfter(0.02));
    mixer.SetOn(true);
    EXPECT_TRUE(isOpenAfter(0.02));

    mixer.SetOn(false);
    EXPECT_TRUE(isOpenAfter(5)); // for sounds that are still playing
    mixer.SetOn(true);
    EXPECT_TRUE(isOpenAfter(9));
    mixer.SetOn(false);
    EXPECT_TRUE(isOpenAfter(9));
    EXPECT_FALSE(isOpenAfter(1));

    for (const bool isOn : {false, true}) {
        mixer.SetPaused(true);
        mixer.SetOn(isOn);
        EXPECT_FALSE(isOpenAfter(0.02));
        mixer.SetPaused(false);
        EXPECT_EQ(isOpenAfter(0.02), isOn);
    }
}

TEST(Mixer, TriesToOpenAMissingDeviceOnlyWhenThePlayerActs) {
    for (const bool switches : {true, false}) {
        ForgetDriver();
        const LogSink log;
        Mixer mixer;
        const auto act = [&] {
            switches ? mixer.SetOn(false) : mixer.SetPaused(true);
            switches ? mixer.SetOn(true) : mixer.SetPaused(false);
        };
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", "/", 1); // can't be opened
        mixer.UseDevice();
        mixer.SetOn(true);
        act();
        EXPECT_EQ(log.Entries().size(), 1U);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        EXPECT_FALSE(IsOpenAfter(mixer, 60));
        act();
        EXPECT_TRUE(IsOpenAfter(mixer, 0.02));
    }
}

// SDL keeps its connection to a sound server that has ended, until the driver is released.
TEST(Mixer, ReleasesTheDriverIfTheDeviceCannotBeOpenedAgain) {
    ForgetDriver();
    setenv("SDL_AUDIODRIVER", "disk", 1);
    const TemporaryFolder folder;
    setenv("SDL_DISKAUDIOFILE", (folder.Path() + "/sound").c_str(), 1);
    Mixer mixer;
    mixer.UseDevice();
    mixer.SetOn(true);
    EXPECT_TRUE(IsOpenAfter(mixer, 0.02));
    mixer.SetPaused(true);
    setenv("SDL_DISKAUDIOFILE", "/", 1); // can't be opened
    mixer.SetPaused(false);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    EXPECT_FALSE(IsOpenAfter(mixer, 1));
    EXPECT_TRUE(IsOpenAfter(mixer, 1));
}
