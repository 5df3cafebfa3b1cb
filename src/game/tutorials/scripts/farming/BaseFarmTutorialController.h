#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// After a defeat, leads over the map to an earlier stage, where the party can grow. It is complete as soon as the
// player travels back, led or not, and notes the power that the party had then.
class BaseFarmTutorialController : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "FarmIntroduction";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;
	void Complete() override;

protected:
	Task<> Script(std::int8_t step) override;
	// Defeats before it start nothing.
	virtual AreaIndex minimumStage() const = 0;
	virtual double mapSettleTime() const { return 1; } // seconds
	virtual Task<> Introduce();
	virtual void OnWorldMapReady() {}

private:
	bool regionMapPresented = false;
};
