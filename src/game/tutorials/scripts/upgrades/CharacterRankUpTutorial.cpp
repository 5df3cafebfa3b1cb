#include "game/tutorials/scripts/upgrades/CharacterRankUpTutorial.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/features/IUIStateWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/MenuTabType.h"
#include "game/rules/Rarity.h"
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"
#include "game/training/screens/results/CharacterEvolutionPopupViewController.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/critters/WatchPartyLevels.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Time.h"

namespace critters {

namespace {
constexpr std::uint8_t HighestRank = 2; // the gift pays for rank-ups up to this rank
constexpr double AdmirationTime = 4;    // seconds
} // namespace

bool CharacterRankUpTutorial::IsDone() {
	return BaseTutorialController::IsDone() || (tutorialCache.evolutionConsumablesClaimed() && FindEvolved());
}

BaseTutorialController::Critter CharacterRankUpTutorial::FindEvolved() const {
	for (const auto& [uniqueId, critter] : rosterCache.roster()) {
		if (critter->rank() > StartingRank(critter->rarity())) return critter;
	}
	return nullptr;
}

void CharacterRankUpTutorial::Prepare() {
	AfterTutorial(parentTutorialId, [this] { SetupTutorial(); });
}

void CharacterRankUpTutorial::SetupTutorial() {
	target = FindEvolved();
	if (target) TryStartTutorial(); // the game was closed before the gift
	disposables.Add(
		WatchPartyLevels(rosterCache, WhileAlive(this, [this](const Critter& member) { StartIfGiftFits(member); })));
	disposables.Add(rosterCache.characterUpgradedBinder().Bind(this, &CharacterRankUpTutorial::OnCharacterLevelUp));
	// A critter may have reached its highest level before training was unlocked.
	disposables.Add(uiState.crittersRemovalEnabled().BindAndInvoke(this, [this] {
		for (const auto& [uniqueId, critter] : rosterCache.roster()) StartIfGiftFits(critter);
	}));
}

void CharacterRankUpTutorial::StartIfGiftFits(const Critter& critter) {
	if (critter && critter->rank() <= HighestRank) OnCharacterLevelUp(critter);
}

void CharacterRankUpTutorial::OnCharacterLevelUp(const Critter& critter) {
	if (scheduled() || !critter || critter->level() < critter->maxLevel()) return;
	if (!uiState.crittersRemovalEnabled().value()) return;
	target = critter;
	TryStartTutorial();
}

Task<> CharacterRankUpTutorial::Script(std::int8_t) {
	// While this tutorial was waiting, the player may have ranked up a critter, or sacrificed this one.
	Critter evolved = FindEvolved();
	if (!evolved && !rosterCache.roster().Find(target->uniqueId())) co_return Postpone();
	if (!tutorialCache.evolutionConsumablesClaimed()) tutorialService.ClaimEvolutionConsumables();
	if (!evolved) {
		co_await director->Say(TutorialDirector::WillowPose, {"rank_tutorial_intro", "rank_tutorial_intro", target});
		evolved = FindEvolved(); // her words wait until all screens are closed, such as Training after a dungeon
	}
	if (evolved) {
		co_await director->Say(TutorialDirector::WillowPose, {"rank_tutorial_outro", "rank_tutorial_outro", evolved});
		co_return Complete();
	}
	director->DisableEscape();
	co_await director->PointAtTab(MenuTabType::Train);
	const auto training = co_await director->UntilOpened<CharacterUpgradeEvolutionMenuPopupViewController>(
		"wait_for_train_popup");
	const auto evolvableCard = [training, critter = target] {
		const Ref<IClickable> first = training->GetFirstEvolvableCharacterCard(HighestRank);
		return first ? first : training->GetCardOf(critter);
	};
	co_await director->PointAt(
		{[training] { return training->GetEvolutionTabButton(); }, evolvableCard}, {.delay = 0.25});

	const Critter chosen = training->selectedCharacter();
	if (!chosen) throw TutorialInterrupted("no critter was chosen");
	if (chosen->rank() > HighestRank && !training->GetConsumableCard(chosen->rank()))
		throw TutorialInterrupted("the gift is not enough for its critter");
	std::vector<TutorialDirector::Target> offerings;
	for (int card = 0; card <= chosen->rank(); ++card)
		offerings.push_back([training, card] { return training->GetConsumableCard(card); });
	offerings.push_back([training] { return training->GetUpgradeButton(); });
	co_await director->PointAt(offerings, {.delay = 0.25});
	director->ReleaseHolds();
	co_await WatchEvolution();
	co_await director->Say(TutorialDirector::WillowPose,
		{.text = "rank_tutorial_outro",
			.voice = "rank_tutorial_outro",
			.about = chosen,
			.show = PopupShowBehavior::None});
	Complete();
}

Task<> CharacterRankUpTutorial::WatchEvolution() {
	constexpr const char* Blocker = "wait_for_evolution_popup";
	const auto evolution = co_await director->UntilOpened<CharacterEvolutionPopupViewController>(Blocker);
	disposables.Add(evolution->onMotionFinished().Bind(this, [this] { motionFinished = true; }));
	co_await director->BlockUntil(Blocker, [this] { return motionFinished; });
	// The hand darkens the screen, so it only helps those who do not go on by themselves.
	const double end = Clock().gameTime + AdmirationTime;
	co_await director->Until([&] { return evolution->closed() || Clock().gameTime >= end; });
	if (evolution->closed()) co_return;
	co_await director->PointAt(
		{[evolution] { return evolution->GetTapToContinue(); }}, {.flags = {HandFlags::FlipBoth}});
}

} // namespace critters
