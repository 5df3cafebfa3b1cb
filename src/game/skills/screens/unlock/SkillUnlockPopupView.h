#pragma once

#include "game/skills/screens/unlock/RouletteIcons.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

namespace velmora {
class Label;
}

namespace critters {

class NewCharacterHandler;
class NewSkillHandler;
class RarityTag;
class SkillRoulettePiece;
class SkillUnlockPopupMotionHandler;
class UiButton;

// A roulette of skill icons that stops at a newly purchased skill and then shows its details. The first tap skips the
// animation; the next one raises onTap.
class SkillUnlockPopupView final : public BaseAnimatedPopupView {
public:
	void SetSkill(std::shared_ptr<NewSkillHandler> skill, const std::shared_ptr<NewCharacterHandler>& critter);
	void SetSprites(RouletteIcons::Providers sprites);
	void StartMotion();
	// Enables taps.
	void OnPopupOpen();
	IEventBinder<>& onTap() { return tap; }

	// For the roulette's pieces. GetRandomSprite returns null if there are no icons.
	std::shared_ptr<IAsyncSpriteProvider> GetRandomSprite() const;
	std::shared_ptr<IAsyncSpriteProvider> GetSkillIcon() const;
	void OnRouletteFinished();

	void List(Members& m) override;

private:
	void HandleTap();

	Ref<UiButton> slotMachineButton;
	Ref<Object> detailsPanel;
	Ref<Label> skillName;
	Ref<Label> skillDescription;
	Ref<RarityTag> skillTier;
	Ref<Label> skillRange;
	Ref<Label> skillType;
	Ref<SkillUnlockPopupMotionHandler> motionHandler;
	std::vector<Ref<SkillRoulettePiece>> pieces;

	std::shared_ptr<NewSkillHandler> skill;
	RouletteIcons::Providers skillSprites;
	bool motionComplete = false;
	bool tapped = false;
	BindableEvent<> tap;
};

} // namespace critters
