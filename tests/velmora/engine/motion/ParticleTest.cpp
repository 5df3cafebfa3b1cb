/*
 * Counts the living particles of a system after steps of known length. Emission by rate, bursts
 * and direct calls add up, and each particle ends by its own age. Tests first call Stop(true),
 * which also removes the living, where they need an empty system.
 */
#include "velmora/base/random/Random.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/motion/ParticleSystem.h"

#include <gtest/gtest.h>

namespace {

class ParticleTest : public testing::Test {
protected:
	Engine engine;
	Object& object = Object::Make("Effect");
	ParticleSystem& system = object.Add<ParticleSystem>();
};

TEST_F(ParticleTest, EmitsByRateAndBurstsAndTheLivingLiveOn) {
	system.Stop(true);
	system.seconds = 1;
	system.emission.keys = {{0, 20}};
	system.bursts = {{.time = 0.35f, .count = 5, .repeats = 2, .interval = 0.1f}};
	system.life = {10, 10};
	system.Play();
	engine.Step(0.3);
	// 0.3 seconds at 20 a second give 6. By 0.5 seconds the rate has given 10, and bursts at 0.35
	// and 0.45 add 5 each.
	EXPECT_EQ(system.count(), 6u);
	engine.Step(0.2);
	EXPECT_EQ(system.count(), 20u);
	system.Stop();
	engine.Step(1);
	EXPECT_EQ(system.count(), 20u);
	system.Emit(3);
	EXPECT_EQ(system.count(), 23u);
	EXPECT_FALSE(system.isPlaying());
	EXPECT_TRUE(system.isAlive());
	// The clock stands at 10.6: the last of the 20 was born by 0.5 and has passed its 10 seconds,
	// while the three emitted at 1.5 live until 11.5.
	engine.Step(9.1);
	EXPECT_EQ(system.count(), 3u);
	engine.Step(2);
	EXPECT_FALSE(system.isAlive());
}

TEST_F(ParticleTest, ALongFrameRunsAllRoundsAndItsRateSpeedsItUp) {
	for (const double rate : {1.0, 10.0}) {
		system.Stop(true);
		system.loops = true;
		system.rate = rate;
		system.life = {100, 100};
		system.bursts = {{.time = 0.5f}};
		system.Play();
		// The burst falls at 0.5, 1.5, 2.5 and 3.5 of the system's own time, so 3.75 seconds hold
		// four. At rate 10 the frame is 0.375 seconds long.
		engine.Step(3.75 / rate);
		EXPECT_EQ(system.count(), 4u);
	}
}

TEST_F(ParticleTest, CountsForThoseBelow) {
	auto& child = Object::Make("Sparks", &object).Add<ParticleSystem>();
	system.Stop(true);
	child.bursts = {{.count = 2}};
	EXPECT_FALSE(system.isAlive());
	// Playing, stopping and being alive include the systems below, so the sparks start with their
	// parent.
	system.Play();
	engine.Step(0.1);
	EXPECT_EQ(child.count(), 2u);
	engine.Step(0.95); // both ended their emission, and the sparks live a little longer
	EXPECT_TRUE(system.isAlive());
	system.Stop(true);
	EXPECT_FALSE(system.isAlive());

	// It plays again whenever it becomes active, unless its template says no.
	system.playsAtOnce = false;
	object.SetActive(false);
	object.SetActive(true);
	EXPECT_FALSE(system.isPlaying());
	EXPECT_TRUE(child.isPlaying());
}

TEST_F(ParticleTest, LeavesTheGamesRandomNumbersAlone) {
	const RandomState before = Random::state();
	system.source = ParticleSource::Disc;
	system.speed = {1, 9};
	system.Emit(100);
	engine.Step(0.1);
	EXPECT_EQ(Random::state(), before);
}

} // namespace
