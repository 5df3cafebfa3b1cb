/*
 * Switches the simulation between speed 1 and a fixed multiplier. Taps, the restored choice and
 * the header's increase and decrease calls all go through SetBoost, which keeps simulator, stored
 * choice and view in step. The constructor and OnDispose set the simulator directly, so they leave
 * the stored choice alone.
 */
#include "game/battle/screens/hud/SpeedUpButtonViewController.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

SpeedUpButtonViewController::SpeedUpButtonViewController(
	std::int32_t speedMultiplier, std::string speedSaveKey, bool unlockable, ViewControllerContext& context)
	: ViewController(context),
	  speedMultiplier(speedMultiplier),
	  speedSaveKey(std::move(speedSaveKey)),
	  unlockable(unlockable) {
	GameplaySimulator::SetSpeed(1);
}

Task<> SpeedUpButtonViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->clicked().Bind(this, &SpeedUpButtonViewController::ChangeTimeScale));
	view->SetVisible(!unlockable || IsUnlocked());
	// The callback receives no argument, so it asks again whether this button's feature is the
	// unlocked one.
	disposables.Add(featuresUnlockService.onFeatureUnlockedBinder().Bind(this, [this] {
		if (IsUnlocked()) view->SetVisible(true);
	}));
	SetBoost(LocalPersistenceDevice::GetBool(speedSaveKey, false));
	co_return;
}

// Bypassing SetBoost keeps a stored boost for the next battle.
void SpeedUpButtonViewController::OnDispose() { GameplaySimulator::SetSpeed(1); }

bool SpeedUpButtonViewController::IsUnlocked() const {
	return featuresUnlockService.IsFeatureUnlocked(FeatureType::SpeedButton);
}

// Decided from the simulator's speed, not from a flag: with a multiplier of 2, speed 1 becomes 2
// and speed 2 becomes 1.
void SpeedUpButtonViewController::ChangeTimeScale() { SetBoost(GameplaySimulator::speed() <= 1); }

void SpeedUpButtonViewController::SetBoost(bool boosted) {
	const std::int32_t speed = boosted ? speedMultiplier : 1;
	GameplaySimulator::SetSpeed(speed);
	LocalPersistenceDevice::SetBool(speedSaveKey, boosted);
	view->SetTimeScale(speed);
}

// Yields a default vector once the view is gone.
Vector3 SpeedUpButtonViewController::GetButtonUIPosition() const {
	return view ? view->object().transform().worldPosition() : Vector3();
}

} // namespace critters
