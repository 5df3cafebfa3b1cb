#pragma once

#include "game/shell/GameModeFactory.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

#include <gtest/gtest.h>

// The real game with its shell but without a game mode, so that nothing happens but what the test does.
class ShellFixture : public testing::Test {
protected:
	explicit ShellFixture(const TestPlayer::Prepare& prepare = {}) : player(PreparedSave::MiddleGame, prepare) {
		player.Get<GameModeFactory>().DisposeGameMode();
		player.WaitUntil("the end of all popups", [this] {
			stack().CloseAllPopups();
			return !stack().hasActivePopups() && !player.Sees("PopupContainerView");
		});
	}

	PopupFactory& popups() { return player.Get<PopupFactory>(); }
	ViewControllerFactory& screens() { return player.Get<ViewControllerFactory>(); }
	PopupStackViewController& stack() { return *popups().popupStack(); }
	Ref<Object> stage() { return &player.WaitFor("MainView"); }

	template<class T>
	T Finish(const Task<T>& task) {
		player.WaitUntil("a task", [&] { return task.isEnded(); });
		return task.result();
	}

	TestPlayer player;
};
