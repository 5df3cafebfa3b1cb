#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Group.h"

// The layers of the game's screen, which the shell fills.
class MainView : public Component {
public:
	std::vector<Ref<Group>> gameplayGroups; // what belongs to the battle
	Ref<Object> gameModeParent;
	Ref<Object> rewarderParent;
	Ref<Object> popupStackParent;
	Ref<Object> popupRewarderParent;
	Ref<Object> walletParent;
	Ref<Object> overlayCloudTransitionParent;
	Ref<Object> notificationCelebrationParent;

	// Off while a popup covers the battle. The wallet then also moves into the corner, where the settings button was.
	void SwitchRendering(bool enable);

	void List(Members& m) override;
	void OnCreated() override;

private:
	float walletBesideBattle = 0;
	Tween walletMove;
};
