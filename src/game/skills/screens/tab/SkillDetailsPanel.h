#pragma once

#include "game/skills/SkillDescriptionTagReader.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace velmora {
class Label;
}

namespace critters {

class DescriptionTooltipView;
class NewCharacterHandler;
class PositionalTargetsView;
class RarityTag;

// What a critter needs for a skill that it has not learned yet.
struct SkillOffer {
	std::int64_t cost = 0;
	std::int32_t level = 0;
};

// The panel below the skill buttons on the new-game screen. It explains a purchased skill, offers an available one for
// purchase, and tells at which level a locked one opens.
class SkillDetailsPanel final : public Component, public IPointerHandler {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Ref<UiButton> skillUnlockButton;

	// Throws ArgumentException if the skill's state is undefined.
	void Present(const SkillOffer& offer, const Critter& critter, const std::shared_ptr<NewSkillHandler>& skill);
	void PointAt(const Object& button);
	void HideSkillInfo();
	void HideTooltip();

	void OnPointerClick(const Pointer& pointer) override;
	void List(Members& m) override;
	void OnCreated() override;

private:
	void PresentSkillPurchase(std::int64_t cost, const NewCharacterHandler& critter);
	void PresentSkillInformation(const NewSkillHandler& skill, const NewCharacterHandler& critter);

	bool simpleLayout = false; // shows only name, type and description
	Ref<Object> selectionArrow;
	Ref<Object> skillInfoGroup;
	Ref<Label> skillName;
	Ref<Label> skillDescription;
	Ref<Label> skillType;
	Ref<RarityTag> skillRarityName;
	Ref<Label> skillLevel;
	// Passive skills have neither range nor cooldown.
	Ref<Object> skillRangeGroup;
	Ref<Label> skillRangeLabel;
	Ref<Object> skillCooldownGroup;
	Ref<Label> skillCooldownValueLabel;
	Ref<Label> targetTypeLabel;
	Ref<PositionalTargetsView> positionalTargets;
	Ref<Object> skillUnlockGroup;
	Ref<Label> skillUnlockText;
	Ref<Label> skillLockedText;
	Ref<DescriptionTooltipView> descriptionTooltip;
	SkillDescriptionTagReader reader;
};

} // namespace critters
