#pragma once

#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

// What the plays of the campaign screen share.

inline bool HasPopup(TestPlayer& player) { return player.Get<PopupFactory>().popupStack()->hasActivePopups(); }

// Lets the party fight until the condition holds and no popup is in the way. Popups get the back key.
inline void FightUntil(TestPlayer& player, std::string_view description, const std::function<bool()>& condition) {
	constexpr double Limit = 600;
	constexpr double Glance = 0.2;
	for (double played = 0; played < Limit; played += Glance) {
		if (HasPopup(player))
			player.Back();
		else if (condition())
			return;
		player.Wait(Glance);
	}
	player.WaitUntil(description, condition, 0);
}

inline void FightUntilInReach(TestPlayer& player, std::string_view selector) {
	FightUntil(player, selector, [&] { return player.CanTap(selector); });
}

// The party walks on without meeting anybody.
inline void DisableBattles(TestPlayer& player) {
	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true);
	player.Wait(1);
	FightUntil(player, "the end of all popups", [] { return true; });
}

// One more controller over the battle, beside those of the screen itself.
template<class Controller>
class OnScreen {
public:
	OnScreen(TestPlayer& player, std::shared_ptr<Controller> made) : controller(std::move(made)) {
		const Task<bool> load = controller->Load(&player.WaitFor("CampaignGameplayView"), {});
		player.WaitUntil("a controller to load", [&] { return load.isEnded(); });
	}
	~OnScreen() { controller->Dispose(); }

	Controller* operator->() const { return controller.get(); }

private:
	const std::shared_ptr<Controller> controller;
};
