/*
 * Draws rolls and weighted choices, and checks both the results and how far they move the shared
 * random state. Frequencies are compared with the expected share within a tolerance, since the
 * draws are not seeded here.
 */
#include "velmora/base/random/RandomChoice.h"

#include <gtest/gtest.h>

#include <string>

TEST(RandomChoice, ARollFollowsFromItsStateAlone) {
	const RandomState seed{1, 2, 3, 4};
	const RandomState before = Random::state();
	const std::int32_t roll = GetSimpleRoll(seed);
	EXPECT_EQ(GetSimpleRoll(seed), roll);
	EXPECT_EQ(Random::state(), before);
}

TEST(RandomChoice, AChoiceIsOneDrawEvenWhenItIsCertain) {
	const RandomState before = Random::state();
	EXPECT_EQ(Choose(std::vector<std::string>{"only"}), "only");
	// A single candidate still uses up a draw, so later draws do not depend on how many there
	// were.
	EXPECT_NE(Random::state(), before);
	EXPECT_THROW(Choose(std::vector<int>()), InvalidOperationException);
	// An empty list of texts gives an empty text, whereas the empty list of numbers above throws.
	EXPECT_EQ(Choose(std::vector<std::string>()), "");
}

TEST(RandomChoice, WhatWeighsNothingIsNeverChosen) {
	const std::vector<std::pair<std::string, float>> items{{"a", 1}, {"b", 0}, {"c", 3}};
	int first = 0;
	for (int i = 0; i < 4000; ++i) {
		const std::string& chosen = Choose(items);
		EXPECT_NE(chosen, "b");
		first += chosen == "a";
	}
	// Weights 1 and 3 make "a" one in four, thus about 1000 of 4000.
	EXPECT_NEAR(first, 1000, 150);
	EXPECT_EQ(Choose(std::vector<std::pair<std::string, float>>{{"b", 0}}), "");
}

TEST(RandomChoice, WeightsAreShares) {
	WeightedList<int> list;
	EXPECT_EQ(list.Draw(), 0);
	list.Add(1, 1);
	list.Add(2, 0);
	list.Add(3, 3);
	// A negative weight counts as zero and does not shrink the total, which stays 4.
	list.Add(4, -5);
	int counts[5] = {};
	for (int i = 0; i < 4000; ++i) {
		++counts[list.Draw()];
	}
	EXPECT_EQ(counts[2] + counts[4], 0);
	EXPECT_NEAR(counts[1], 1000, 150);
}
