/*
 * Transitions put their name in the list of shown items and then wait out their time, rewards are
 * applied at once, and health bars come from a template.
 */
#include "kit/BattleScreens.h"

#include "game/battle/feedback/HealthBar.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/rewards/RewarderService.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/TaskGroups.h"

int BattleScreens::Count(std::string_view what) const { return static_cast<int>(std::ranges::count(shown, what)); }

void BattleScreens::ProvideHealthBar(CharacterWalk& fighter, bool isAlly, HealthBar* bar) {
	if (!providesHealthBars) return;
	// A fighter that brings its own bar keeps it. A new bar destroys its object as soon as it is
	// ready to recycle.
	if (!bar) {
		bar = Templates::Get("HealthBar")->Instantiate(&canvas).Find<HealthBar>();
		bar->InjectIconProviders(statusConditions.statsIcons(), statusConditions.effectsIcons());
		bar->readyToRecycle.Bind([bar] { bar->object().Destroy(); });
		bar->ResetBar();
	}
	fighter.healthBar = bar;
	bar->Setup(
		GameplayStatic::mainCameraInstance.get(), isAlly, fighter.characterHandler(), fighter.bodyCenter.get(), 0.6f);
}

Task<> BattleScreens::PlayBossTransition(std::shared_ptr<NewCharacterHandler>, CancellationToken token) {
	return Play("BossFight", 1.07, token);
}

Task<> BattleScreens::Play(std::string name, double seconds, CancellationToken token) {
	shown.push_back(std::move(name));
	return After(seconds, token);
}

// As in the real view, a cancelled transition completes immediately.
Task<> BattleScreens::Wipe(std::string name, bool covers, CancellationToken token) {
	// Set before the wait, so the battle counts as covered from the start of an entering
	// transition and as uncovered from the start of a leaving one.
	covered = covers;
	try {
		co_await Play(std::move(name), 0.3, token);
	} catch (const Cancelled&) {
		// Passes on a cancellation that did not come from this token.
		if (!token.isCancelled()) throw;
	}
}

void BattleScreens::PresentAndApply(
	std::shared_ptr<RewardPack> pack, RewardSource source, const RewardPresentation& how) {
	shown.push_back(NameOf(source));
	rewarderService.ApplyRewardPack(pack.get(), source, how.party ? &*how.party : nullptr);
}
