#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/classic/ForcedDefeatTutorialController.h"

namespace critters {

// Lets the party lose to the fifth boss, then teaches breeding and leads back to the boss with the new critter.
// Completing that stage ends the first-time tutorials and unlocks everything that was locked for them. Off as shipped.
class Boss5ForceDefeatAndBreedTutorialController : public ForcedDefeatTutorialController {
public:
	static constexpr const char* TutorialId = "Boss5DefeatAndBreed";

	using ForcedDefeatTutorialController::ForcedDefeatTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void GiveUp() override;
	AreaIndex stage() const override { return {0, 0, 4}; }
	virtual bool unlocksFeature() const { return true; }
	Task<> TeachBreeding();
	Task<> TeachParty();
	void CompleteFTUE();
	void SetInterfaceLocked(bool locked);
};

} // namespace critters
