#pragma once

#include "kit/BattleField.h"
#include "velmora/base/text/Format.h"

#include <gtest/gtest.h>

// At its end a test fails if anything was logged as a failure.
class BattleFixture : public testing::Test, public BattleField {
protected:
	void TearDown() override {
		EXPECT_EQ(Failures(), "");
		EXPECT_EQ(restartReason, "");
	}

	// With PICTURES=folder in the environment, a row of pictures to look at.
	void Strip(const std::string& name, int pictures, double interval) {
		for (int picture = 0; picture < pictures; ++picture) {
			Picture(Format("{0}-{1:00}", name, picture));
			Wait(interval);
		}
	}

	static void SetStat(CharacterWalk& fighter, CharacterStat stat, float value) {
		NewCharacterHandler& critter = *fighter.characterHandler();
		const float own = static_cast<float>(critter.GetCharacterOriginalStat(stat));
		critter.UpdateTemporaryStat(stat, value - own, CharacterBattleStats::NoMaximum, -1'000'000, true);
	}
};
