#pragma once

#include "game/events/SoundEvents.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Animator;
class Image;
class Label;
class LocalizedString;
class ParticleSystem;
} // namespace velmora

namespace critters {

class EquipmentBalanceManager;
class EquipmentCard;
class EquipmentHandler;
class RarityTag;
class SubStatView;
class UiButton;

// Shows a piece of equipment with its effects, the chance of an upgrade and the price. An attempt plays two animation
// clips: "Start" while the request runs, then "Success" or "Fail". Events in the clips end the waiting tasks and play
// the effects.
class EquipmentUpgradePopupView final : public BaseAnimatedPopupView, public IOperations {
public:
	using PlaySound = std::function<void(UiSound sound, float pitch, bool lowVolume)>;

	Ref<UiButton> closeButton;
	Ref<UiButton> upgradeButton;

	// Call it again after each attempt.
	void Setup(const std::shared_ptr<EquipmentHandler>& equipment, const EquipmentBalanceManager& balance,
		const LocalizedString& upgradeChance, std::int64_t upgradeCost, PlaySound playUISoundAction);
	Task<> PlayUpgradeStartingSequence(CancellationToken cancellation);
	Task<> PlayUpgradeSequence(bool success, CancellationToken cancellation);

	void List(Members& m) override;
	void ListOperations(Operations& operations) override;
	void OnCreated() override;

private:
	void SetUpgradeOffered(bool offered);
	void OnStartMotionEnd() { animatingStart = false; }
	void UpgradeResultRevealed() { waitingResult = false; }
	void OnResultMotionEnd() { animatingResult = false; }
	void PlayParticle(std::int32_t particleIndex);

	Ref<Label> itemTypeLabel;
	Ref<RarityTag> itemRarityLabel;
	Ref<Label> itemSetLabel;
	Ref<Label> upgradeChanceLabel;
	Ref<Label> barTextLabel;
	Ref<EquipmentCard> equipmentCard;
	Ref<Animator> animator;
	std::vector<Ref<ParticleSystem>> particles;
	Ref<Image> progressBar;
	std::vector<Ref<SubStatView>> subEffects;

	PlaySound playUISoundAction;
	Color originalBarColor;
	bool animatingStart = false;
	bool waitingResult = false;
	bool animatingResult = false;
};

} // namespace critters
