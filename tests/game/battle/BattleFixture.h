#pragma once

#include "kit/BattleField.h"

#include <gtest/gtest.h>

// At its end a test fails if anything was logged as a failure.
class BattleFixture : public testing::Test, public BattleField {
protected:
	void TearDown() override {
		EXPECT_EQ(Failures(), "");
		EXPECT_EQ(restartReason, "");
	}

	static void SetStat(CharacterWalk& fighter, CharacterStat stat, float value) {
		NewCharacterHandler& critter = *fighter.characterHandler();
		const float own = static_cast<float>(critter.GetCharacterOriginalStat(stat));
		critter.UpdateTemporaryStat(stat, value - own, CharacterBattleStats::NoMaximum, -1'000'000, true);
	}
};
