#pragma once

#include "kit/GameWithoutScreens.h"
#include "velmora/base/text/Text.h"

#include <gtest/gtest.h>

// Base for tests of services with their real backends. A test fails at an unexpected restart, and if it ends with
// caches that differ from the save.
class GameServicesFixture : public testing::Test, public GameWithoutScreens {
protected:
	void TearDown() override {
		ExpectNoRestart();
		EXPECT_EQ(Disagreements(), "");
	}

	void Reopen(double secondsAway = 0) {
		ExpectNoRestart();
		GameWithoutScreens::Reopen(secondsAway);
	}

	void Restart() {
		ExpectNoRestart();
		GameWithoutScreens::Restart();
	}

	// Saves, then makes a request that breaks a rule, and expects a restart with the given text in its reason or in
	// the log. Afterwards the game has restarted, so services and live critters must be looked up again.
	void ExpectRestart(std::string_view text, const std::function<void()>& request) {
		Get<DataPersistenceService>().ForceSave();
		log.lines.clear();
		request();
		EXPECT_NE(restartReason, "") << text;
		EXPECT_TRUE(HasLogged(text)) << text << " is not in " << testing::PrintToString(log.lines);
		GameWithoutScreens::Restart();
	}

private:
	// The log tells which request broke which rule.
	void ExpectNoRestart() { EXPECT_EQ(restartReason, "") << Join(log.lines, "\n"); }
};
