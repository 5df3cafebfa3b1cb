/*
 * Checks the component that plays sounds for an object: what switching it off does, when a volume
 * change reaches the mixer, and that a pause does not shorten a clip. The first two tests need
 * just a World, while the last steps a whole Engine so that playing time passes. Clips last
 * exactly one second, which keeps the arithmetic simple.
 */
#include "velmora/engine/sound/SoundSource.h"

#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/sound/Mixer.h"
#include "velmora/engine/sound/SoundClip.h"

#include <gtest/gtest.h>

namespace {

std::shared_ptr<const SoundClip> OneSecond() {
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
	// Set after Play, the volume must still reach the mixer within this frame: 10000 * .5 = 5000.
	source.volume = .5f;
	world.StartAndUpdate();
	world.LateUpdate();
	std::vector<std::int16_t> samples(1000);
	Mixer::Current().Mix(samples);
	EXPECT_NEAR(samples.back(), 5000, 2);
}

TEST(SoundSourceTest, MusicWaitsForItsIntroAlsoThroughAPause) {
	Engine engine;
	auto& source = Object::Make("Music").Add<SoundSource>();
	source.clip = OneSecond();
	source.Play();
	const auto step = [&](int frames) {
		for (int i = 0; i < frames; ++i) engine.Step(1 / 60.);
	};
	// The 30 frames before the pause and the 20 and 10 after it make up the 60 of one second; the
	// 60 paused ones must not count.
	step(30);
	AppLifecycle::Current().RaisePaused(true);
	step(60);
	EXPECT_TRUE(source.isPlaying());
	AppLifecycle::Current().RaisePaused(false);
	step(20);
	EXPECT_TRUE(source.isPlaying());
	step(10);
	EXPECT_FALSE(source.isPlaying());
}
