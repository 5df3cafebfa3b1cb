#pragma once

#include "game/battle/feedback/HealthBarFrame.h"
#include "game/battle/feedback/StatusConditionManager.h"
#include "game/events/Signal.h"
#include "velmora/engine/motion/Tween.h"

namespace velmora {
class Row;
}

namespace critters {

class HealthBarIcon;
class NewCharacterHandler;

// The health bar above a fighter, with shield, level and an icon for each temporary stat. Damage lowers the fill at
// once, and a trail shrinks behind it; healing extends the trail first, and the fill follows. The fighter reports every
// change to it. The battle screen keeps the bars in an object pool.
class HealthBar : public HealthBarFrame {
public:
	Ref<Object> sliderParent; // the parent of all fills
	Ref<Image> healthSlider;
	Ref<Image> shieldSlider; // shows health plus shield, behind the health
	Ref<Row> separatorHolder;
	std::vector<Ref<Image>> separators;
	Ref<Image> damageFillImage;
	Ref<Image> healFillImage;
	bool levelTagEnabled = true;
	bool showSeparators = true;
	bool autoActivate = true;
	bool showDamageFill = false;
	bool showHealFill = false;
	float damageFillDuration = 0.5f;
	float healFillDuration = 0.5f;

	// Raised once after each Setup, when the fighter that the bar follows has been destroyed.
	Signal<> readyToRecycle;

	// The maps must outlive the bar. Stats without an icon are not shown.
	void InjectIconProviders(
		const StatusConditionManager::StatIcons& statIcons, const StatusConditionManager::EffectIcons& effectsIcons);
	// Follows bodyCenter at the height yPosition, which is in that object's scale, so that the bar fits babies as well
	// as giants. Without a camera it keeps its position.
	virtual void Setup(Camera* camera, bool isAlly, std::shared_ptr<NewCharacterHandler> characterHandler,
		Object* bodyCenter, float yPosition);
	// For a boss, whose bar has a fixed position.
	void SetupBoss(std::shared_ptr<NewCharacterHandler> characterHandler);
	// Resets the bar for the next fighter.
	void ResetBar();

	virtual void OnHealthChanged();
	void OnCurrentHPChanged(float health);
	void OnMaxHPChanged(float newMaxHealth);
	void OnLevelChanged(std::uint8_t level);
	void UpdateTempStats(const OrderedMap<CharacterStat, float>& temporaryStats);
	void RefreshShield(float) { OnHealthChanged(); }
	virtual void SetCharacterAlive();
	virtual void SetCharacterDeath();
	// The maximum without changes made during the battle.
	float maxHealth() const { return originalMaxHealth; }

	// Places a mark for every 2,000 health points; every tenth is larger.
	static void RefreshSeparatorsStatic(
		Row& holder, const std::vector<Ref<Image>>& separators, float totalMaxHealth, float widthMultiplier);

	void List(Members& m) override;
	void OnCreated() override;
	void OnLateUpdate() override;
	void OnDestroyed() override;

protected:
	float currentHealth = 0;
	float originalMaxHealth = 0;

private:
	void TakeCritter(std::shared_ptr<NewCharacterHandler> critter, bool ally);
	void FollowTarget();
	float HealthShare() const;
	// Null if the trail is disabled.
	Image* DamageTrail() const { return showDamageFill ? damageFillImage.get() : nullptr; }
	Image* HealTrail() const { return showHealFill ? healFillImage.get() : nullptr; }
	void SetTrails(float fill);
	void AnimateFill(float fill);
	void StopTweens();
	void HideParts();
	void RefreshStatIcon(CharacterStat stat, float value);
	void RefreshSeparators();

	std::shared_ptr<NewCharacterHandler> characterHandler;
	Ref<Camera> cameraComponent;
	Ref<Object> target;
	float yPosition = 0.8f;
	bool setupComplete = false;
	bool isDead = false;
	bool isAlly = false;
	float currentHealthValue = 0; // the last reported health
	float lastHealthValue = 1; // the fill that the last animation ends at
	Tween healthBarTween;
	Tween damageFillTween;
	const StatusConditionManager::StatIcons* statIcons = nullptr;
	std::vector<Ref<HealthBarIcon>> stats; // indexed by stat, created on demand
};

} // namespace critters
