/*
 * Checks that random draws can be repeated from a saved state, that a call moves the state by one
 * step whatever its bounds, and that results stay in range. Separate engines with equal seeds
 * serve as the yardstick for how far a call went.
 */
#include "velmora/base/random/Random.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <numeric>
#include <set>

TEST(Random, RestoringTheStateRepeatsTheDrawsWhateverIsShuffledMeanwhile) {
	Random::Seed(7);
	const RandomState state = Random::state();
	const auto draw = [] { return std::pair(Random::Range(0, 1'000'000), Random::Value()); };
	const auto first = draw();
	Random::SetState(state);
	std::vector<int> items(20);
	// Neither shuffling nor a separate engine may touch the state that the repeated draws start
	// from.
	Shuffle(items);
	RandomEngine().NextDouble();
	EXPECT_EQ(draw(), first);
	Random::Seed(7);
	EXPECT_EQ(Random::state(), state);
}

TEST(Random, EveryCallIsOneDraw) {
	RandomEngine expected(3);
	expected.NextDouble();
	const auto stateAfter = [](auto call) {
		RandomEngine generator(3);
		call(generator);
		return generator.state();
	};
	// An empty range has one possible answer but still takes a draw, so the sequence does not
	// depend on the bounds.
	EXPECT_EQ(stateAfter([](RandomEngine& each) { EXPECT_EQ(each.Range(5, 5), 5); }), expected.state());
	EXPECT_EQ(stateAfter([](RandomEngine& each) { EXPECT_EQ(each.Range(5, 6), 5); }), expected.state());
	EXPECT_EQ(stateAfter([](RandomEngine& each) { EXPECT_EQ(each.Range(2.0F, 2.0F), 2.0F); }), expected.state());
	EXPECT_EQ(stateAfter([](RandomEngine& each) { each.Value(); }), expected.state());
}

TEST(Random, StaysWithinItsBounds) {
	RandomEngine generator(1);
	std::set<int> seen;
	for (int count = 0; count < 1000; ++count) {
		// The upper bound is exclusive for whole numbers, so 3 is missing from the set below; for
		// floats it may be reached.
		seen.insert(generator.Range(-2, 3));
		const float real = generator.Range(0.1F, 0.3F);
		EXPECT_TRUE(real >= 0.1F && real <= 0.3F);
	}
	EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
	// The width of this range does not fit a signed 32-bit number.
	EXPECT_LT(generator.Range(INT32_MIN, INT32_MAX), INT32_MAX);
}

TEST(Random, ShufflesFairly) {
	Random::Seed(1);
	std::vector<int> sums(5);
	for (int round = 0; round < 5000; ++round) {
		std::vector<int> items(5);
		std::iota(items.begin(), items.end(), 0);
		Shuffle(items);
		for (std::size_t place = 0; place < items.size(); ++place) {
			// The values average 2, so 5000 rounds give about 10,000 at each place. The standard
			// deviation is about 100, which makes 500 a wide margin.
			sums[place] += items[place];
		}
		std::ranges::sort(items);
		ASSERT_EQ(items, (std::vector{0, 1, 2, 3, 4}));
	}
	for (const int sum : sums) {
		EXPECT_NEAR(sum, 10'000, 500);
	}
}
