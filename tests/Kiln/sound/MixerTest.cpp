#include "Kiln/sound/Mixer.h"

#include <gtest/gtest.h>

using namespace Kiln;

using Samples = std::vector<float>;

namespace {

Samples Next(Mixer& mixer, int count) {
    Samples samples(static_cast<std::size_t>(count));
    mixer.Mix(samples.data(), count);
    return samples;
}

} // namespace

TEST(Mixer, MixesByVolumeAndPitchAndForgetsWhatHasEnded) {
    Mixer mixer;
    const auto clip = std::make_shared<SoundClip>("steps", Samples{0.1F, 0.2F, 0.3F, 0.4F});
    const auto slow = mixer.Play({clip, 0.5F});
    EXPECT_EQ(Next(mixer, 2), (Samples{0.05F, 0.1F}));
    const auto fast = mixer.Play({clip, 1, 2});
    EXPECT_EQ(Next(mixer, 3), (Samples{0.25F, 0.5F, 0})); // 0.15 + 0.1, 0.2 + 0.3
    EXPECT_TRUE(slow->ended);
    EXPECT_TRUE(fast->ended);
}

TEST(Mixer, AMutedLoopGoesOnUnheard) {
    Mixer mixer;
    const auto clip = std::make_shared<SoundClip>("loop", Samples{0.1F, 0.2F, 0.3F});
    const auto voice = mixer.Play({clip, 1, 1, true});
    mixer.Change(*voice, [](Voice& each) { each.muted = true; });
    EXPECT_EQ(Next(mixer, 4), (Samples{0, 0, 0, 0}));
    mixer.Change(*voice, [](Voice& each) { each.muted = false; });
    EXPECT_EQ(Next(mixer, 2), (Samples{0.2F, 0.3F}));
}

TEST(Mixer, ALoopOfAnotherRateHasNoSeam) {
    Mixer mixer;
    const auto clip = std::make_shared<SoundClip>("slow", Samples{0.25F, 0.75F}, Mixer::rate / 2);
    mixer.Play({.clip = clip, .loop = true});
    EXPECT_EQ(Next(mixer, 5), (Samples{0.25F, 0.5F, 0.75F, 0.5F, 0.25F}));
}
