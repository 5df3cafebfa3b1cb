#pragma once

#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

class AreaNameTransitionViewController;
class BossTransitionViewController;
class FadeTransitionViewController;
class IGameplayEventTrigger;
class IPartyProvider;
class NewCharacterHandler;
class PortalTransitionViewController;

// The parent of the four transitions.
class GameplayTransitionsView final : public Component {};

// Plays the full-screen transitions that a game flow asks for, each by a child controller. It first announces each one
// on the gameplay cache, so that screens above the battle can react.
class GameplayTransitionsViewController final : public ViewController<GameplayTransitionsView>,
												public IGameplayTransitionController {
public:
	GameplayTransitionsViewController(std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context);

	Task<> PlayBossTransition(std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation) override;
	Task<> PlayEnterLeftTransition(CancellationToken cancellation) override;
	Task<> PlayEnterRightTransition(CancellationToken cancellation) override;
	Task<> PlayExitLeftTransition(CancellationToken cancellation) override;
	Task<> PlayExitRightTransition(CancellationToken cancellation) override;
	Task<> PlayPortalEnterTransition(CancellationToken cancellation) override;
	Task<> PlayPortalExitTransition(CancellationToken cancellation) override;
	void PlayAreaNameTransition(
		const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	IGameplayEventTrigger& gameplayCache = Inject();
	const std::shared_ptr<IPartyProvider> partyProvider;
	std::shared_ptr<FadeTransitionViewController> fade;
	std::shared_ptr<PortalTransitionViewController> portal;
	std::shared_ptr<AreaNameTransitionViewController> areaName;
	std::shared_ptr<BossTransitionViewController> bossIntro;
};

} // namespace critters
