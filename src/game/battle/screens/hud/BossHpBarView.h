#pragma once

#include "engine/scene/TemplateRef.h"
#include "game/battle/feedback/HealthBar.h"

class Camera;
class CharacterSkillButtonView;
class Image;
class Label;
class NewCharacterHandler;
class Object;
class SkillTooltip;
class Template;

// The large health bar of a boss, at the top of its battle. Beyond what every health bar shows it has the boss's name,
// its skills, a health threshold that the party has to reach, and its armor points.
class BossHpBarView final : public HealthBar {
public:
	Ref<Label> bossName;
	Ref<Label> hpText;
	Ref<Image> hpThreshold; // behind the health: shows through where the threshold lies
	TemplateRef activeSkillTemplate;
	TemplateRef passiveSkillTemplate;
	Ref<Object> skillViewContainer;
	Ref<SkillTooltip> skillTooltip;
	Ref<Object> armorPointsContainer;

	// The camera is ignored: this bar keeps its place.
	void Setup(Camera* camera, bool isAlly, std::shared_ptr<NewCharacterHandler> critter, Object* bodyCenter,
		float yPosition) override;
	void OnHealthChanged() override;
	void SetName(std::string_view name);
	// Marks the next `targetHp` of its health.
	void SetupHpThreshold(float currentHp, float targetHp);
	void CleanHpThreshold();

	// The next free view of that kind. Views are kept for the next boss.
	CharacterSkillButtonView& GetSkillView(std::uint8_t skillRank, bool passive);
	void DisableSkillViews();

	// Only the first call counts.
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
	std::vector<Ref<Object>> instancedArmorPoints; // the newest last
	std::optional<float> hpThresholdFillAmount;
	bool armorPointsSetup = false;
};
