#include "game/tutorials/scripts/upgrades/XpConsumableTutorialController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/rules/MenuTabType.h"
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

void XpConsumableTutorialController::Prepare() {
	// Training stays unlocked if it already was, even if the player has no consumable that triggers this tutorial.
	uiState.SetCritterRemovalEnabled(featuresUnlockService.IsFeatureUnlocked(FeatureType::Training));
	for (const auto& [item, amount] : walletCache.walletBinders()) {
		if (!IsXpConsumable(item)) continue;
		disposables.Add(amount->BindAndInvoke(this, [this](std::int64_t owned) {
			if (owned > 0) TryStartTutorial();
		}));
	}
}

std::int64_t XpConsumableTutorialController::CountTreats() const {
	std::int64_t treats = 0;
	for (const auto& [item, amount] : walletCache.walletBinders()) {
		if (IsXpConsumable(item)) treats += amount->value();
	}
	return treats;
}

Task<> XpConsumableTutorialController::Script(std::int8_t) {
	if (CountTreats() == 0) co_return Postpone();
	uiState.SetCritterRemovalEnabled(true);
	co_await director->Say(TutorialDirector::WillowPose, {"boss_4_beat", "beat_boss_4"});
	UnlockFeature(FeatureType::Training);
	director->DisableEscape();
	co_await director->PointAtTab(MenuTabType::Train);
	const auto training = co_await director->UntilOpened<CharacterUpgradeEvolutionMenuPopupViewController>(
		"wait_for_train_popup");
	co_await director->BlockUntil(
		"wait_for_train_cards", [training] { return !!training->GetCharacterToUpgradeXp().second; });
	co_await director->Pause("wait_for_train_popup", 0.2);

	const auto [critter, card] = training->GetCharacterToUpgradeXp();
	const std::int64_t treatsBefore = CountTreats();
	co_await director->PointAt({SharedLessons::Fixed(card), [training] { return training->GetConsumableCard(0); },
								   [training] { return training->GetUpgradeButton(); }},
		{.delay = 0.25});
	director->ReleaseHolds();
	// The next tutorial has to wait, since it would interrupt the last dialogue.
	Complete(false);
	// The player had too few coins, or the critter cannot level up.
	if (CountTreats() == treatsBefore) co_return ReleaseQueue();
	// Otherwise the dialogue would cover the result.
	co_await director->UntilUncovered(training);
	co_await director->Say(TutorialDirector::WillowPose,
		{.text = "xp_tutorial_complete",
			.voice = "xp_tutorial_complete",
			.about = critter,
			.show = PopupShowBehavior::None});
	co_await director->CritterSays({.text = "happy_critter_noises_dialogue",
		.voice = "ftue_gearEquip_3",
		.about = critter,
		.show = PopupShowBehavior::None});
	ReleaseQueue();
}

} // namespace critters
