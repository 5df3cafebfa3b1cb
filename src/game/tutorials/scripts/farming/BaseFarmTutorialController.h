#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// After a defeat, leads the player over the map to an earlier stage, where the party can gain experience. Complete as
// soon as the player travels back, with or without the hand. It also saves the party's power at that time. Off as
// shipped.
class BaseFarmTutorialController : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "FarmIntroduction";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;
	void Complete() override;

protected:
	Task<> Script(std::int8_t step) override;
	// Defeats in earlier stages do not trigger the tutorial.
	virtual AreaIndex minimumStage() const = 0;
	virtual double mapSettleTime() const { return 1; } // seconds
	virtual Task<> Introduce();
	virtual void OnWorldMapReady() {}

private:
	bool regionMapPresented = false;
};

} // namespace critters
