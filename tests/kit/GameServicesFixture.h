#pragma once

#include "kit/GameWithoutScreens.h"

#include <gtest/gtest.h>

// For tests of services against their real backends. At its end a test fails if the game wants to restart or the caches
// differ from the save.
class GameServicesFixture : public testing::Test, public GameWithoutScreens {
protected:
	void TearDown() override {
		EXPECT_EQ(restartReason, "");
		EXPECT_EQ(Disagreements(), "");
	}

	// Saves, makes a request that breaks a rule and expects a restart, with the text in its reason or in the log. The
	// game has started anew afterwards, so services and live critters must be looked up again.
	void ExpectRestart(std::string_view text, const std::function<void()>& request) {
		Get<DataPersistenceService>().ForceSave();
		log.lines.clear();
		request();
		EXPECT_NE(restartReason, "") << text;
		EXPECT_TRUE(HasLogged(text)) << text << " is not in " << testing::PrintToString(log.lines);
		Restart();
	}
};
