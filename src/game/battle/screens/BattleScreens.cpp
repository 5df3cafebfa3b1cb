// Registers the views that all game modes show around a battle, and defines the factory functions for their
// controllers.

#include "game/battle/screens/ConversationBubble.h"
#include "game/battle/screens/feedback/GameplayElementsViewController.h"
#include "game/battle/screens/hud/BattleTimerView.h"
#include "game/battle/screens/hud/BattleTimerViewController.h"
#include "game/battle/screens/hud/BossBannerView.h"
#include "game/battle/screens/hud/BossHpBarView.h"
#include "game/battle/screens/hud/BossHpBarViewController.h"
#include "game/battle/screens/hud/DefaultBossBannerViewController.h"
#include "game/battle/screens/hud/SettingsButtonView.h"
#include "game/battle/screens/hud/SettingsButtonViewController.h"
#include "game/battle/screens/hud/SpeedUpButtonView.h"
#include "game/battle/screens/hud/SpeedUpButtonViewController.h"
#include "game/battle/screens/transitions/AreaNameTransitionView.h"
#include "game/battle/screens/transitions/AreaNameTransitionViewController.h"
#include "game/battle/screens/transitions/BossTransitionMotion.h"
#include "game/battle/screens/transitions/BossTransitionView.h"
#include "game/battle/screens/transitions/BossTransitionViewController.h"
#include "game/battle/screens/transitions/FadeTransitionView.h"
#include "game/battle/screens/transitions/FadeTransitionViewController.h"
#include "game/battle/screens/transitions/GameplayTransitionsViewController.h"
#include "game/battle/screens/transitions/PortalTransitionView.h"
#include "game/battle/screens/transitions/PortalTransitionViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// Each view is registered under a string equal to its class name. The strings are separate from
// the types, so renaming a class leaves its registered name as it was until the string is changed
// too. GameplayTransitionsView has no include of its own here; its declaration comes in with one
// of the other headers.
void RegisterBattleScreens() {
	ComponentTypes::Add<AreaNameTransitionView>("AreaNameTransitionView");
	ComponentTypes::Add<BattleTimerView>("BattleTimerView");
	ComponentTypes::Add<BossBannerView>("BossBannerView");
	ComponentTypes::Add<BossHpBarView>("BossHpBarView");
	ComponentTypes::Add<BossTransitionMotion>("BossTransitionMotion");
	ComponentTypes::Add<BossTransitionView>("BossTransitionView");
	ComponentTypes::Add<ConversationBubble>("ConversationBubble");
	ComponentTypes::Add<FadeTransitionView>("FadeTransitionView");
	ComponentTypes::Add<GameplayTransitionsView>("GameplayTransitionsView");
	ComponentTypes::Add<PortalTransitionView>("PortalTransitionView");
	ComponentTypes::Add<SettingsButtonView>("SettingsButtonView");
	ComponentTypes::Add<SpeedUpButtonView>("SpeedUpButtonView");
}

// This method and those below build their controller through the factory's Create template. Where
// the return type names the concrete controller, callers reach its own methods without a cast.
std::shared_ptr<GameplayElementsViewController> ViewControllerFactory::CreateGameplayElements() {
	return Create<GameplayElementsViewController>();
}

// The flow is taken by value and moved into Create, so it isn't copied a second time on the way.
std::shared_ptr<BossHpBarViewController> ViewControllerFactory::CreateBossHpBar(Flow flow) {
	return Create<BossHpBarViewController>(std::move(flow));
}

// The return type stands after the arrow, where names of the factory's class are found without
// ViewControllerFactory:: in front. Callers get the banner as a Controller, not as its concrete
// type.
auto ViewControllerFactory::CreateDefaultBossBanner(Flow flow) -> Controller {
	return Create<DefaultBossBannerViewController>(std::move(flow));
}

std::shared_ptr<BattleTimerViewController> ViewControllerFactory::CreateBattleTimer() {
	return Create<BattleTimerViewController>();
}

auto ViewControllerFactory::CreateSettingsButton() -> Controller { return Create<SettingsButtonViewController>(); }

// The three settings are passed on unchanged and in this order. Nothing is checked here: a
// multiplier of 0 or an empty key reaches the controller as it is.
std::shared_ptr<SpeedUpButtonViewController> ViewControllerFactory::CreateSpeedUpButton(
	std::int32_t speedMultiplier, const std::string& saveKey, bool unlockable) {
	return Create<SpeedUpButtonViewController>(speedMultiplier, saveKey, unlockable);
}

// Takes the party by value: a caller with no further use for it can move it in, and one that still
// needs it keeps its own.
std::shared_ptr<GameplayTransitionsViewController> ViewControllerFactory::CreateGameplayTransitions(Party party) {
	return Create<GameplayTransitionsViewController>(std::move(party));
}

std::shared_ptr<BossTransitionViewController> ViewControllerFactory::CreateBossTransition(Party party) {
	return Create<BossTransitionViewController>(std::move(party));
}

// This method and the two below take nothing from the caller, so two calls differ in nothing that
// is passed on here.
std::shared_ptr<FadeTransitionViewController> ViewControllerFactory::CreateFadeTransition() {
	return Create<FadeTransitionViewController>();
}

std::shared_ptr<PortalTransitionViewController> ViewControllerFactory::CreatePortalTransition() {
	return Create<PortalTransitionViewController>();
}

std::shared_ptr<AreaNameTransitionViewController> ViewControllerFactory::CreateAreaNameTransition() {
	return Create<AreaNameTransitionViewController>();
}

} // namespace critters
