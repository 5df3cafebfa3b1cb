#pragma once

#include "game/skills/SkillDescriptionTagReader.h"
#include "game/ui/tooltips/BaseTooltip.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace critters {

class CharacterSkillButtonView;
class DescriptionTooltipView;
class IAsyncSpriteProvider;
class NewCharacterHandler;
class PositionalTargetsView;
class RarityTag;
class TraitIconRow;
struct DexSkillData;

// The optional parts of a SkillTooltip.
struct SkillTooltipOptions {
	bool showIcon = false;
	bool showCooldown = true;
	bool showTarget = true;
	bool showTrait = false;
	bool animated = true;
};

// Explains a skill: name, type, rarity and effect, with the values for its user. A tap on a link in the description
// opens a second tooltip.
class SkillTooltip final : public BaseTooltip, public IPointerHandler {
public:
	// For screens on which the skill's button is small or not visible.
	static constexpr SkillTooltipOptions WithIcon{.showIcon = true, .showTarget = false, .showTrait = true};

	void Present(const std::shared_ptr<NewSkillHandler>& skill, const std::shared_ptr<NewCharacterHandler>& critter,
		Vector2 position, const SkillTooltipOptions& options = {});
	void PresentForDex(const DexSkillData& skillData, const SkillDescriptionTagReader& reader, Vector2 position,
		const SkillTooltipOptions& options = {});

	void OnPointerClick(const Pointer& pointer) override;
	void List(Members& m) override;
	void OnCreated() override;

private:
	// The display data that live skills and those in the dex have in common.
	struct Content {
		const CharacterSkillInformation& information;
		std::string description;
		bool isPassive;
		std::shared_ptr<IAsyncSpriteProvider> icon;
		std::int32_t rank;
		float cooldown;
	};

	void PresentContent(const Content& content, Vector2 position, const SkillTooltipOptions& options);
	void SetupSkillIcon(const Content& content, bool shown);
	void SetupTargetInfo(const CharacterSkillInformation& information, bool shown);

	Ref<CharacterSkillButtonView> skillButtonView;
	Ref<RarityTag> rarityLabel;
	Ref<TraitIconRow> traitIcons;
	Ref<Object> cooldownPill;
	Ref<Label> cooldownValueText;
	Ref<Label> skillDescriptionText;
	Ref<Label> skillTypeText;
	Ref<Object> targetPill;
	Ref<Label> targetTypeLabel;
	Ref<PositionalTargetsView> positionalTargets;
	Ref<DescriptionTooltipView> descriptionTooltip;
	SkillDescriptionTagReader reader;
};

} // namespace critters
