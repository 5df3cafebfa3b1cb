#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Group.h"

namespace critters {

// The layers of the main screen. MainViewController puts the other views into them.
class MainView : public Component {
public:
	std::vector<Ref<Group>> gameplayGroups; // hidden while a popup covers the battle
	Ref<Object> gameModeParent;
	Ref<Object> rewarderParent;
	Ref<Object> popupStackParent;
	Ref<Object> popupRewarderParent;
	Ref<Object> walletParent;
	Ref<Object> overlayCloudTransitionParent;
	Ref<Object> notificationCelebrationParent;

	// Hides the battle's layers while a popup covers the screen.
	void SwitchRendering(bool enable);
	// Over a whole screen, the wallet bar lies in the corner that is otherwise the settings button's.
	void MoveWallet(bool intoCorner);

	void List(Members& m) override;
	void OnCreated() override;

private:
	float walletBesideBattle = 0;
	Tween walletMove;
};

} // namespace critters
