/*
 * Builds the list of tutorials for a campaign screen and prepares those that are still to be done.
 * PrepareTutorials takes the list from GetTutorials, sorts out what is done, lifts a level cap
 * that no pending tutorial would lift, and then lets the rest bind their triggers. The list comes
 * from chosenList if one is set, otherwise from a flow that the feature flags select. The two
 * classic flows share their beginning and end through ClassicFlow and differ only in the lessons
 * between.
 */
#include "game/tutorials/scripts/CampaignTutorials.h"

#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/bosses/BeatBoss1TutorialController.h"
#include "game/tutorials/scripts/bosses/Boss1TutorialController.h"
#include "game/tutorials/scripts/bosses/Boss6DefeatTutorialController.h"
#include "game/tutorials/scripts/bosses/BossPromptTutorials.h"
#include "game/tutorials/scripts/bosses/LastBossTutorialController.h"
#include "game/tutorials/scripts/classic/Boss2ForceDefeatTutorialController.h"
#include "game/tutorials/scripts/classic/Boss4PromptTutorialController.h"
#include "game/tutorials/scripts/classic/Boss5ForceDefeatAndBreedTutorialController.h"
#include "game/tutorials/scripts/classic/CaptureTutorialController.h"
#include "game/tutorials/scripts/classic/RosterEquipGearTutorialController.h"
#include "game/tutorials/scripts/classic/UnlockSkillTutorialController.h"
#include "game/tutorials/scripts/critters/BreedCharacterEquipTutorialController.h"
#include "game/tutorials/scripts/critters/EquipCapturedCharacterTutorialController.h"
#include "game/tutorials/scripts/critters/NewBreedTutorialController.h"
#include "game/tutorials/scripts/critters/NewCaptureTutorialController.h"
#include "game/tutorials/scripts/critters/NewGameTutorialController.h"
#include "game/tutorials/scripts/critters/NewUnlockSkillTutorialController.h"
#include "game/tutorials/scripts/dungeons/Area2DungeonIntroTutorialController.h"
#include "game/tutorials/scripts/dungeons/DungeonIntroProgress.h"
#include "game/tutorials/scripts/dungeons/NewDungeonIntroTutorialController.h"
#include "game/tutorials/scripts/farming/DungeonFarmIntroductionTutorialController.h"
#include "game/tutorials/scripts/farming/FarmIntroductionTutorialController.h"
#include "game/tutorials/scripts/farming/ResumeAdventureTutorialController.h"
#include "game/tutorials/scripts/progress/Area2ReachTutorialController.h"
#include "game/tutorials/scripts/progress/Area3ReachTutorialController.h"
#include "game/tutorials/scripts/progress/FeatureUnlockPreviewTutorialController.h"
#include "game/tutorials/scripts/progress/SilentShopUnlockTutorialController.h"
#include "game/tutorials/scripts/upgrades/CharacterRankUpTutorial.h"
#include "game/tutorials/scripts/upgrades/NewEquipGearTutorialController.h"
#include "game/tutorials/scripts/upgrades/NewUpgradeGearTutorialController.h"
#include "game/tutorials/scripts/upgrades/XpConsumableTutorialController.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

namespace {

using Tutorials = CampaignTutorials::Tutorials;

// The start and the end that both classic lists have in common.
Tutorials ClassicFlow(const Tutorials& laterLessons, const CampaignScreenParts& screen, Scope& resolver) {
	// These nine come first. With the two later lessons of TutorialsWithoutDungeon and the rank-up
	// at the end, the list has 12 entries; with the three of TutorialsWithDungeon it has 13.
	Tutorials tutorials = CampaignTutorials::ListOf<NewGameTutorialController, Boss1TutorialController,
		RosterEquipGearTutorialController, Boss2ForceDefeatTutorialController, UnlockSkillTutorialController,
		CaptureTutorialController, Boss4PromptTutorialController, Boss5ForceDefeatAndBreedTutorialController,
		Area2ReachTutorialController>(screen, resolver);
	tutorials.insert(tutorials.end(), laterLessons.begin(), laterLessons.end());
	// ListOf passes only the screen and the resolver, so a tutorial with a further argument is
	// made separately. NewTutorialFlow creates the same class without this id, so the constructor
	// has to work both ways.
	tutorials.push_back(
		Make<CharacterRankUpTutorial>(screen, resolver, Boss5ForceDefeatAndBreedTutorialController::TutorialId));
	return tutorials;
}

} // namespace

void RegisterTutorialScripts(Scope& scope) {
	// One instance serves both types, so a list set through CampaignTutorials::UseList also
	// applies to callers that only know ICampaignTutorials.
	scope.Singleton<CampaignTutorials>().AlsoAs<ICampaignTutorials>();
	scope.Singleton<DungeonIntroProgress>();
}

Tutorials CampaignTutorials::NewTutorialFlow(const CampaignScreenParts& screen, Scope& resolver) {
	// Four of these classes also appear in the classic flows: NewGameTutorialController,
	// CharacterRankUpTutorial, Area2ReachTutorialController and Boss1TutorialController. A change
	// to one of them affects both kinds of flow.
	return ListOf<NewGameTutorialController, NewCaptureTutorialController, EquipCapturedCharacterTutorialController,
		NewUnlockSkillTutorialController, NewBreedTutorialController, BreedCharacterEquipTutorialController,
		XpConsumableTutorialController, CharacterRankUpTutorial, NewDungeonIntroTutorialController,
		NewEquipGearTutorialController, NewUpgradeGearTutorialController, SilentShopUnlockTutorialController,
		Area2ReachTutorialController, Area3ReachTutorialController, Boss1TutorialController,
		BeatBoss1TutorialController, Boss6DefeatTutorialController, NewBoss2PromptTutorialController,
		NewBoss3PromptTutorialController, NewBoss4PromptTutorialController, NewBoss5PromptTutorialController,
		NewBoss6PromptTutorialController, NewBoss7PromptTutorialController, NewBoss8PromptTutorialController,
		NewBoss9PromptTutorialController, NewBoss10PromptTutorialController, NewBoss11PromptTutorialController,
		LastBossTutorialController>(screen, resolver);
}

Tutorials CampaignTutorials::TutorialsWithoutDungeon(const CampaignScreenParts& screen, Scope& resolver) {
	return ClassicFlow(ListOf<FarmIntroductionTutorialController, ResumeAdventureTutorialController>(screen, resolver),
		screen, resolver);
}

Tutorials CampaignTutorials::TutorialsWithDungeon(const CampaignScreenParts& screen, Scope& resolver) {
	// The dungeon introduction stands before the farm lesson, so it is first in the queue if one
	// event triggers both. ResumeAdventureTutorialController closes the later lessons here as in
	// the flow without a dungeon.
	return ClassicFlow(ListOf<Area2DungeonIntroTutorialController, DungeonFarmIntroductionTutorialController,
						   ResumeAdventureTutorialController>(screen, resolver),
		screen, resolver);
}

Tutorials CampaignTutorials::GetTutorials(const CampaignScreenParts& screen) const {
	// The preference outranks even a chosen list. PrepareTutorials then has nothing to prepare,
	// but still checks the level cap.
	if (Preferences::Current().GetInteger(TutorialService::SkipPreference) != 0) return {};
	// A chosen list is used as it is: the flags are not read and no feature previews are added.
	if (chosenList) return chosenList(screen, resolver);
	const FeatureFlags& flags = resolver.Reference<IRemoteConfig>().featureFlags();
	Tutorials tutorials = flags.improvedCollectionFtue ? NewTutorialFlow(screen, resolver)
													   : TutorialsWithoutDungeon(screen, resolver);
	if (!flags.featureUnlockPreviewPopupEnabled) return tutorials;
	// One preview for each feature with such steps. They are appended last, so they queue behind
	// the tutorials of the flow when the same event triggers both.
	for (const auto& feature : resolver.Reference<FeaturesUnlockService>().GetFeaturesWithFtueSteps())
		tutorials.push_back(Make<FeatureUnlockPreviewTutorialController>(screen, resolver, feature));
	return tutorials;
}

void CampaignTutorials::PrepareTutorials(const CampaignScreenParts& screen, Disposables& owner) {
	Tutorials pending;
	for (const auto& tutorial : GetTutorials(screen)) {
		// IsDone can be overridden, so it may be true before the completion is stored. Such a
		// tutorial is completed here without being prepared. It was never scheduled, so by default
		// Complete leaves the queue alone. One that is both done and marked is simply dropped.
		if (!tutorial->IsDone())
			pending.push_back(tutorial);
		else if (!tutorial->IsMarkedComplete())
			tutorial->Complete();
	}
	// Needs the finished pending list: a tutorial that is done will not run again to lift its cap.
	LiftOrphanedLevelCap(pending);
	// A separate pass, because Prepare may act at once: AfterTutorial, for example, looks up
	// whether another tutorial is done, and that one may stand later in the list and have been
	// completed only in the loop above.
	for (const auto& tutorial : pending) {
		// Handed to the owner before it binds anything, so that it is disposed of with the screen
		// even if Prepare fails halfway.
		owner.Add(tutorial);
		tutorial->Prepare();
	}
}

// The level cap is saved, but the tutorial that lifts it may no longer be in the list, because of a feature flag or
// because tutorials were skipped.
void CampaignTutorials::LiftOrphanedLevelCap(const Tutorials& pending) const {
	using Owner = Boss2ForceDefeatTutorialController;
	// Only a cap with exactly this tutorial's value is treated as its own. Any other value stays
	// untouched.
	if (resolver.Reference<IRosterReader>().levelCap() != Owner::LevelCap) return;
	// For an empty list none_of is true, so the cap is also lifted when all tutorials are skipped.
	if (std::ranges::none_of(pending, [](const auto& each) { return each->tutorialKey() == Owner::TutorialId; }))
		resolver.Reference<RosterService>().RemoveLevelCap();
}

} // namespace critters
