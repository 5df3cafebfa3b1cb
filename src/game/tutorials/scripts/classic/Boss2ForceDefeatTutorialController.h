#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/classic/ForcedDefeatTutorialController.h"

namespace critters {

class RosterService;

// Lets the party lose to the second boss. Before that, levels are capped, so that the third skill becomes available
// only after the defeat. The tutorial for that skill unblocks the boss button. Off as shipped.
class Boss2ForceDefeatTutorialController : public ForcedDefeatTutorialController {
public:
	static constexpr const char* TutorialId = "Boss2Defeat";

	using ForcedDefeatTutorialController::ForcedDefeatTutorialController;
	static constexpr std::uint8_t LevelCap = 3;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	AreaIndex stage() const override { return {0, 0, 1}; }
	virtual std::string parentTutorialId() const;

	RosterService& rosterService = Inject();
};

} // namespace critters
