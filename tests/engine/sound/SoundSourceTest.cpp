/*
 * Checks when a SoundSource plays, and what the mixer then gives out. The first test goes by
 * isPlaying alone, the second takes samples from the mixer after one frame of the world.
 */
#include "engine/sound/SoundSource.h"

#include "engine/World.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"

#include <gtest/gtest.h>

namespace {

std::shared_ptr<const SoundClip> OneSecond() {
	// Each sample has the same value, so any mixed sample shows the volume at work: 10000 at .5
	// gives 5000.
	return std::make_shared<SoundClip>(1, std::vector<std::int16_t>(SoundClip::Rate, 10000));
}

} // namespace

TEST(SoundSourceTest, SwitchedOffItForgetsItsSoundsAndPlaysNothing) {
	World world;
	auto& source = Object::Make("Music").Add<SoundSource>();
	source.clip = OneSecond();
	source.loop = true;
	source.Play();
	EXPECT_TRUE(source.isPlaying());

	source.SetEnabled(false);
	EXPECT_FALSE(source.isPlaying());
	// Neither call may be kept for later, or switching on would start a sound.
	source.Play();
	source.PlayOnce(OneSecond());
	EXPECT_FALSE(source.isPlaying());

	source.SetEnabled(true);
	EXPECT_FALSE(source.isPlaying()) << "switching on starts nothing";
	source.Play();
	EXPECT_TRUE(source.isPlaying());
	source.object().SetActive(false);
	EXPECT_FALSE(source.isPlaying());
}

TEST(SoundSourceTest, AFadeIsHeardInTheSameFrame) {
	World world;
	auto& source = Object::Make("Music").Add<SoundSource>();
	source.clip = OneSecond();
	source.Play();
	// Set after Play and before the frame, so the samples mixed after that frame must already have
	// it.
	source.volume = .5f;
	world.StartAndUpdate();
	world.LateUpdate();
	std::vector<std::int16_t> samples(1000);
	Mixer::Current().Mix(samples);
	EXPECT_NEAR(samples.back(), 5000, 2);
}
