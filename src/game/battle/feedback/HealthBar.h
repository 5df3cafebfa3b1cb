#pragma once

#include "engine/motion/Tween.h"
#include "game/battle/feedback/HealthBarFrame.h"
#include "game/battle/feedback/StatusConditionManager.h"
#include "game/events/Signal.h"

class HealthBarIcon;
class NewCharacterHandler;
class Row;

// The bar that floats over a fighter: health, shield, level, and an icon for each status. After a hit the fill drops at
// once and a trail drains behind it; after a heal the trail jumps ahead and the fill follows. It does not watch its
// critter: the fighter tells it of every change. Bars are pooled by the battle screen.
class HealthBar : public HealthBarFrame {
public:
	Ref<Object> sliderParent; // holds all fills
	Ref<Image> healthSlider;
	Ref<Image> shieldSlider; // health and shield together, behind the health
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

	// Once for each Setup, when the body that it follows is gone.
	Signal<> readyToRecycle;

	// The maps must outlive the bar. A stat that has no icon there is not shown.
	void InjectIconProviders(
		const StatusConditionManager::StatIcons& statIcons, const StatusConditionManager::EffectIcons& effectsIcons);
	// It floats `yPosition` above the body's centre, in that object's own scale: low over a baby, high over a giant.
	// Without a camera it stays where it is.
	virtual void Setup(Camera* camera, bool isAlly, std::shared_ptr<NewCharacterHandler> characterHandler,
		Object* bodyCenter, float yPosition);
	// For an enemy that it does not follow.
	void SetupBoss(std::shared_ptr<NewCharacterHandler> characterHandler);
	// Makes it ready for the next fighter.
	void ResetBar();

	virtual void OnHealthChanged();
	void OnCurrentHPChanged(float health);
	void OnMaxHPChanged(float newMaxHealth);
	void OnLevelChanged(std::uint8_t level);
	void UpdateTempStats(const OrderedMap<CharacterStat, float>& temporaryStats);
	void RefreshShield(float) { OnHealthChanged(); }
	virtual void SetCharacterAlive();
	virtual void SetCharacterDeath();
	// Without what the battle has changed.
	float maxHealth() const { return originalMaxHealth; }

	// Spreads one mark for each 2,000 health over the holder; every tenth is a large one.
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
	// Null where the trail is switched off.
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
	float currentHealthValue = 0; // as last reported
	float lastHealthValue = 1; // the fill that it last moved to
	Tween healthBarTween;
	Tween damageFillTween;
	const StatusConditionManager::StatIcons* statIcons = nullptr;
	std::vector<Ref<HealthBarIcon>> stats; // by the number of the stat, made when first needed
};
