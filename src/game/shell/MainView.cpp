#include "game/shell/MainView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {
constexpr double WalletMoveTime = 0.25; // seconds
}

void MainView::List(Members& m) {
	m("gameplayGroups", gameplayGroups)("gameModeParent", gameModeParent)("rewarderParent", rewarderParent);
	m("popupStackParent", popupStackParent)("popupRewarderParent", popupRewarderParent)("walletParent", walletParent);
	m("overlayCloudTransitionParent", overlayCloudTransitionParent);
	m("notificationCelebrationParent", notificationCelebrationParent);
}

void MainView::OnCreated() { walletBesideBattle = walletParent->transform().rectangle()->anchoredPosition().x; }

void MainView::SwitchRendering(bool enable) {
	for (const Ref<Group>& group : gameplayGroups) group->SetAlpha(enable ? 1 : 0);
}

void MainView::MoveWallet(bool intoCorner) {
	walletMove.Kill();
	walletMove = MoveAnchoredTo(
		*walletParent->transform().rectangle(), Axis::X, intoCorner ? 0 : walletBesideBattle, WalletMoveTime);
}

} // namespace critters
