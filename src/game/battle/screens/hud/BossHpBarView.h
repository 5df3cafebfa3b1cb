#pragma once

#include "game/battle/feedback/HealthBar.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Camera;
class Image;
class Label;
class Object;
class Template;
} // namespace velmora

namespace critters {

class CharacterSkillButtonView;
class NewCharacterHandler;
class SkillTooltip;

// The large health bar of a boss, at the top of the screen. It adds the boss's name, its skills, its armor points, and
// a health threshold that the party should reach.
class BossHpBarView final : public HealthBar {
public:
	Ref<Label> bossName;
	Ref<Label> hpText;
	Ref<Image> hpThreshold; // behind the health; visible above the threshold
	TemplateRef activeSkillTemplate;
	TemplateRef passiveSkillTemplate;
	Ref<Object> skillViewContainer;
	Ref<SkillTooltip> skillTooltip;
	Ref<Object> armorPointsContainer;

	// Ignores the camera, since this bar has a fixed position.
	void Setup(Camera* camera, bool isAlly, std::shared_ptr<NewCharacterHandler> critter, Object* bodyCenter,
		float yPosition) override;
	void OnHealthChanged() override;
	void SetName(std::string_view name);
	// Marks the threshold that lies targetHp below currentHp.
	void SetupHpThreshold(float currentHp, float targetHp);
	void CleanHpThreshold();

	// Returns a free view of the given kind. Views are reused for the next boss.
	CharacterSkillButtonView& GetSkillView(std::uint8_t skillRank, bool passive);
	void DisableSkillViews();

	// Only the first call has an effect.
	void SetupArmorPoints(const Template& marker, int count);
	void RemoveArmorPoints(int armorPoints);

	void List(Members& m) override;
	void OnCreated() override;

private:
	struct SkillViews {
		std::vector<Ref<CharacterSkillButtonView>> views;
		std::size_t used = 0;
	};

	float ShareOfMaxHealth(float health) const;

	std::shared_ptr<NewCharacterHandler> boss;
	SkillViews activeSkills;
	SkillViews passiveSkills;
	std::vector<Ref<Object>> instancedArmorPoints; // the last added comes last
	std::optional<float> hpThresholdFillAmount;
	bool armorPointsSetup = false;
};

} // namespace critters
