#pragma once

#include "game/battle/screens/hud/SpeedUpButtonView.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"

class FeaturesUnlockService;

// Switches the battle between normal and boosted speed. The device remembers the choice, which also holds while the
// button is still locked. The boost ends with this controller, so that no other game mode inherits it.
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
