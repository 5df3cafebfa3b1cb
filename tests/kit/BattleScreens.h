#pragma once

#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/rewards/IRewarder.h"
#include "game/rules/IToastFactory.h"

namespace critters {
class IRewarderService;
class StatusConditionManager;
} // namespace critters
namespace velmora {
class Object;
}

// A minimal replacement for the screens around a battle: real health bars, rewards that are applied immediately, and
// transitions that only take time. It records everything it is asked to show.
class BattleScreens : public Owned,
					  public IGameplayElementsProvider,
					  public IGameplayTransitionController,
					  public IRewarder,
					  public IToastFactory {
public:
	BattleScreens(Object& canvas, const StatusConditionManager& statusConditions, IRewarderService& rewarderService)
		: canvas(canvas), statusConditions(statusConditions), rewarderService(rewarderService) {}

	// Transitions by name, toasts by key, and rewards by source.
	std::vector<std::string> shown;
	// True while a transition covers the battle.
	bool covered = false;
	// Disable this for tests with thousands of fights, which run faster without health bars.
	bool providesHealthBars = true;

	int Count(std::string_view what) const;

	void ProvideHealthBar(CharacterWalk& fighter, bool isAlly, HealthBar* customHealthBar) override;
	void SetupConversation(CharacterPack&) override {}

	Task<> PlayBossTransition(std::shared_ptr<NewCharacterHandler>, CancellationToken token) override;
	Task<> PlayEnterLeftTransition(CancellationToken token) override { return Wipe("EnterLeft", true, token); }
	Task<> PlayEnterRightTransition(CancellationToken token) override { return Wipe("EnterRight", true, token); }
	Task<> PlayExitLeftTransition(CancellationToken token) override { return Wipe("ExitLeft", false, token); }
	Task<> PlayExitRightTransition(CancellationToken token) override { return Wipe("ExitRight", false, token); }
	Task<> PlayPortalEnterTransition(CancellationToken token) override { return Play("PortalEnter", 1.5, token); }
	Task<> PlayPortalExitTransition(CancellationToken token) override { return Play("PortalExit", 1.5, token); }
	void PlayAreaNameTransition(const std::string& key, std::int32_t, std::int32_t) override { shown.push_back(key); }

	void PresentAndApply(std::shared_ptr<RewardPack> pack, RewardSource source, const RewardPresentation& how) override;
	void ShowToast(const std::string& key, ToastLayer, const std::vector<std::string>&) override {
		shown.push_back(key);
	}

private:
	Task<> Play(std::string name, double seconds, CancellationToken token);
	Task<> Wipe(std::string name, bool covers, CancellationToken token);

	Object& canvas;
	const StatusConditionManager& statusConditions;
	IRewarderService& rewarderService;
};
