#pragma once

#include "kit/GameWithoutScreens.h"

#include <gtest/gtest.h>

// Base for tests of services with their real backends. A test fails if it ends with an unexpected restart, or if the
// caches differ from the save.
class GameServicesFixture : public testing::Test, public GameWithoutScreens {
protected:
	void TearDown() override {
		EXPECT_EQ(restartReason, "");
		EXPECT_EQ(Disagreements(), "");
	}

	// Saves, then makes a request that breaks a rule, and expects a restart with the given text in its reason or in
	// the log. Afterwards the game has restarted, so services and live critters must be looked up again.
	void ExpectRestart(std::string_view text, const std::function<void()>& request) {
		Get<DataPersistenceService>().ForceSave();
		log.lines.clear();
		request();
		EXPECT_NE(restartReason, "") << text;
		EXPECT_TRUE(HasLogged(text)) << text << " is not in " << testing::PrintToString(log.lines);
		Restart();
	}
};
