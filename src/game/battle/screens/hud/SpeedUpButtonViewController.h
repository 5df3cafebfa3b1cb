#pragma once

#include "game/battle/screens/hud/SpeedUpButtonView.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"

namespace critters {

class FeaturesUnlockService;

// Switches the battle between normal and increased speed. The choice is stored on the device, and applies even while
// the button is locked. Normal speed returns when this controller is disposed, so that other game modes are not
// affected.
class SpeedUpButtonViewController final : public ViewController<SpeedUpButtonView>, public IButtonUIPositionProvider {
public:
	SpeedUpButtonViewController(
		std::int32_t speedMultiplier, std::string speedSaveKey, bool unlockable, ViewControllerContext& context);

	void ChangeTimeScale();
	void IncreaseSpeed() { SetBoost(true); }
	void DecreaseSpeed() { SetBoost(false); }
	bool IsUnlocked() const;
	Vector3 GetButtonUIPosition() const override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	void SetBoost(bool boosted);

	FeaturesUnlockService& featuresUnlockService = Inject();
	const std::int32_t speedMultiplier;
	const std::string speedSaveKey;
	const bool unlockable;
};

} // namespace critters
