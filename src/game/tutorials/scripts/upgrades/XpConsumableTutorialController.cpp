#include "game/tutorials/scripts/upgrades/XpConsumableTutorialController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IUIStateWriter.h"
#include "game/rules/MenuTabType.h"
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

void XpConsumableTutorialController::Prepare() {
	uiState.SetCritterRemovalEnabled(false);
	for (const auto& [item, amount] : walletCache.walletBinders()) {
		if (!IsXpConsumable(item)) continue;
		disposables.Add(amount->BindAndInvoke(this, [this](std::int64_t owned) {
			if (owned > 0) TryStartTutorial();
		}));
	}
}

Task<> XpConsumableTutorialController::Script(std::int8_t) {
	uiState.SetCritterRemovalEnabled(true);
	co_await director->Say(TutorialDirector::WillowPose, {"boss_4_beat", "beat_boss_4"});
	UnlockFeature(FeatureType::Training);
	director->DisableEscape();
	co_await director->PointAtTab(MenuTabType::Train);
	const auto training = co_await director->UntilOpened<CharacterUpgradeEvolutionMenuPopupViewController>(
		"wait_for_train_popup");
	co_await director->Pause("wait_for_train_popup", 0.2);

	const auto [critter, card] = training->GetCharacterToUpgradeXp();
	if (!card) throw InvalidOperationException("No available character to upgrade xp for tutorial.");
	co_await director->PointAt({SharedLessons::Fixed(card), [training] { return training->GetConsumableCard(0); },
								   [training] { return training->GetUpgradeButton(); }},
		{.delay = 0.25});
	// The queue waits for the last words, or the next tutorial would cut them off.
	Complete(false);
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
