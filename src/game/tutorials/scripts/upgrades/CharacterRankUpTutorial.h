#pragma once

#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// When a critter reaches the last level of its rank, gives the player the items for a rank-up and teaches how to use
// them. Whoever has ranked one up before gets only the items.
class CharacterRankUpTutorial final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "CharacterRankUp";

	// If parentTutorialId is given, waits until that tutorial is complete.
	CharacterRankUpTutorial(const CampaignScreenParts& screen, Scope& resolver, std::string parentTutorialId = {})
		: BaseTutorialController(screen, resolver), parentTutorialId(std::move(parentTutorialId)) {}

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void SetupTutorial();
	void StartIfGiftFits(const Critter& critter);
	void OnCharacterLevelUp(const Critter& critter);
	Critter FindEvolved() const; // null while none has been ranked up
	Task<> WatchEvolution();

	const std::string parentTutorialId;
	Critter target;
	bool motionFinished = false;
};

} // namespace critters
