#pragma once

#include "base/events/Disposables.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/TemplateRef.h"
#include "game/battle/fighters/DamageType.h"
#include "game/battle/simulation/DelayedCallbackSequence.h"
#include "game/battle/simulation/GameState.h"
#include "game/battle/simulation/IGameplaySimulationHandler.h"
#include "game/critters/CharacterBattleStats.h"
#include "game/critters/Traits.h"
#include "game/skills/CharacterSkillFlags.h"

class Animator;
class CharacterPack;
class DamageText;
class FighterServices;
class Figure;
class HealthBar;
class NewCharacterHandler;
class NewSkillHandler;
class ParticleSystem;
class SkillExecution;
class SkillText;
class Sprite;
class StatVFXHandler;
struct CharacterSkillInformation;

ENUM(CharacterState, Walking, BattleAttack, BattleSpecial, BattleIdle, Dismissed);

// One fighter on the battle scene: the body of one live critter, of either side. It walks with its team; in a battle
// it picks a target, walks up to it, uses its skills when they are ready, takes hits and statuses, and answers with
// passive skills. Health, stats and cooldowns stay in the critter; how a skill plays out is up to SkillExecution.
//
// Each section below has a source file of its own. The random draws and their order are part of the rules: a draw is
// made even where its result is not used.
class CharacterWalk : public Component, public IGameplaySimulationHandler {
public:
	using Skill = std::shared_ptr<NewSkillHandler>;
	using Callback = std::function<void()>;

	struct Kind {
		bool ally = false;
		bool boss = false;
		bool capturable = false;
	};

	// One attempt to give somebody a temporary stat.
	struct EffectProc {
		CharacterStat effect{};
		float procChance = 0; // 0 to 1; below 0 it always procs
		float bonusAccuracy = 0;
		float value = 0;     // 0: the stat's default
		float statValue = 1; // what the value is multiplied by
		bool targetIsAlly = false;
		bool selfApply = false;
		bool shouldCritical = false;
		Traits statTraits{};
	};

	// Parts of the template.
	Ref<Object> stance;                // shifts all that is seen; see BodySpacing
	Ref<Object> characterSpriteParent; // its scale is size and facing, its position the body's offset
	Ref<Object> vfxParent;             // holds the two anchors below, and is as high as the drawing
	Ref<Object> attackStartPosition;
	Ref<Object> bodyCenter;
	Ref<Object> positionVfxParent; // follows the body; the effects of statuses hang here
	Ref<Figure> characterBodySpriteRenderer;
	Ref<Animator> animator;
	Ref<Object> healVFX;
	Ref<Object> capturableVFX;
	Ref<ParticleSystem> dismissVFX;
	TemplateRef damageTextPrefab;
	TemplateRef skillTextPrefab;
	TemplateRef levelUpVFXPrefab;
	float speed = WalkingSpeed; // world units in a gameplay second
	float dmCoefA = 0.85f;      // see BattleFormulas::MitigatedDamage
	std::int32_t dmCoefB = 1500;

	Ref<HealthBar> healthBar; // given by the screen; a boss may have none
	CinematicMode cinematicMode{};
	// For lessons. The last two end with the battle.
	bool noCrits = false;
	bool isImmortal = false; // a hit takes at most a thirtieth of its health
	bool bigDamage = false;  // its skills hit five times as hard
	// Runs when it is destroyed.
	Callback onDeath;

	// Life on the scene: CharacterWalk.cpp

	// Once, right after it is made.
	void SetCritter(std::shared_ptr<NewCharacterHandler> critter, Kind kind);
	void DoBasicSetup();
	// Before each battle. `allyPack` is always its own team.
	void Setup(CharacterPack& allyPack, CharacterPack& enemyPack, const FighterServices& services);
	// Looks again who stands on the field.
	void UpdateBattleData();
	void SetGameState(GameState state);
	virtual void CheckBattleStart();
	void CheckBattleFinish();

	const std::shared_ptr<NewCharacterHandler>& characterHandler() const { return characterHandler_; }
	bool ally() const { return kind.ally; }
	bool boss() const { return kind.boss; }
	bool capturable() const { return kind.capturable; }
	// Defeated or sent away: it neither acts nor is a target.
	bool dead() const { return dead_; }
	bool disabled() const { return disabled_; }
	CharacterState characterState() const { return characterState_; }
	CharacterWalk* targetEnemy() const { return targetEnemy_.get(); }
	Vector3 position() const { return object().transform().worldPosition(); }
	Vector3 centerPosition() const { return bodyCenter->transform().worldPosition(); }
	// Where its picture stands, which may be a little off its position.
	Vector3 feetPosition() const { return characterSpriteParent->transform().worldPosition(); }
	// From its place by the rules to its picture.
	Vector3 pictureOffset() const { return stance->transform().position(); }
	// As it is drawn, in world units.
	float bodyHeight() const { return bodyHeight_; }
	float bodyRadius() const { return bodyRadius_; }
	float currentHp() const;
	float BattleStat(CharacterStat stat) const;
	bool Has(CharacterStat status) const;
	void AggregateAllSkills(std::vector<Skill>& list) const;

	// Its battle pace, which uses up a dash.
	void UpdateSpeed();
	void ResetSpeed() { speed = WalkingSpeed; }
	// Negative x for an enemy, who faces left.
	virtual Vector3 CharacterSize() const;
	void RefreshSize();
	void RefreshSprite(const Sprite& sprite);
	void ResetTemporaryStats();
	// Not while it is dead.
	void PlayAnimation(std::string_view clip);
	void LevelUpAnimation();
	void PlayHealEffect();

	void TriggerDestroy() override { object().Destroy(); }
	void SetSimulationSpeed(int gameSpeed) override;
	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void OnDestroyed() override;

	// One step: CharacterWalkStep.cpp

	void Simulate() override;
	virtual void MoveAndAttack(const Callback& onHitCallback);
	virtual void HandleCooldowns();
	void ApplyCooldownOnSkill(NewSkillHandler& skill, float cooldownFactor);
	void SetSkillOnCooldown(NewSkillHandler& skill);
	void SetSkillsToCooldown(bool battleStart);
	// When skill and fighter are ready, or by force.
	virtual void UseSkill(const Skill& skill, const Callback& onHitCallback, bool forceUse);
	void ScheduleSkill(const Skill& attack, float delay, const Callback& onHitCallback);
	void PerformSkill(const Skill& attack, const Callback& onHitCallback);
	// Calls back once it stands about level with the destination.
	void StartTracking(Ref<Object> destination, Callback onReached);
	void ResetTracking();

	// Hits and heals: CharacterWalkDamage.cpp

	// A skill of this fighter has reached somebody: heals or hurts, as the skill says.
	void ApplySkill(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	virtual void HitCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	void HealCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	// Below 0 it heals. Skill and dealer may be null.
	void ChangeHealth(std::int32_t damage, const CharacterSkillInformation* skill, CharacterWalk* dealer,
		DamageType damageType, bool critical);
	void TakeDamage(std::int32_t taken, DamageType damageType, bool critical, CharacterWalk* dealer,
		const CharacterSkillInformation* skill);
	void Heal(std::int32_t amount, const CharacterSkillInformation* skill, bool animated);
	virtual float CalculateDamageMitigation(float damage, float defense) const;

	// Statuses and passive skills: CharacterWalkStatus.cpp

	// `dontStack` sets the value instead of adding it.
	void UpdateStat(CharacterStat stat, float value, std::int32_t maxValue = CharacterBattleStats::NoMaximum,
		std::int32_t minValue = CharacterBattleStats::NoMinimum, bool dontStack = false,
		CharacterWalk* causer = nullptr);
	virtual void OnStatReceived(CharacterStat stat, CharacterWalk* causer, float value);
	// Offers a skill's first or second temporary stat.
	void ChangeStatsCallback(
		const NewSkillHandler& attack, CharacterWalk& target, bool shouldCritical, bool isAdditional);
	void EvaluateEffectProc(const EffectProc& proc, CharacterWalk& target);
	virtual void ApplyRegeneration();
	// Fires its passive skills that wait for this trigger. The other fighter is whom the event was about.
	void TriggerPassives(CharacterSkillFlags trigger, CharacterWalk* triggeredTarget);
	void ClearTriggeredOncePerBattlePassives() { triggeredOncePerBattlePassives.clear(); }

	// Ways to leave: CharacterWalkExit.cpp

	// One that can be captured stays on the field.
	void Die();
	// A fighter flees or is knocked out at most once, also one that is dead.
	void FleeAndDie();
	void KnockOutAndDie();
	// Leaves the party in a puff of dust.
	void Dismiss(float delay);
	// Walks off to the left, for a fight that the leader has alone.
	void StepAside();
	void Disable() { disabled_ = true; }
	// A beaten wild critter gets up again, to leave.
	void MarkAlive() { dead_ = false; }

protected:
	static constexpr float WalkingSpeed = 2;

	const std::vector<Skill>& passiveSkills() const { return passiveSkills_; }
	bool isFighting() const { return gameState == GameState::Battle && !dead_; }

private:
	// CharacterWalk.cpp
	void BindForBattle();
	void SetWalking(bool walking);
	void Face(float direction);
	void RefreshStatusDisplay();
	void HideHealthBar();

	// CharacterWalkStep.cpp
	void SwitchBattleState();
	void CheckTracking();
	void CinematicMovement();
	void MoveToPackPosition();
	void MoveBy(const Vector3& step);
	void UpdateTarget();
	void ChooseTarget();
	float CollectActiveSkills();
	void Approach(const Vector3& way, float reach);
	void EndAttack();
	bool ConsumeMulticast();
	void AnnounceSkill(const Skill& skill, const CharacterPack* slotsOf, bool isMulticast, bool isPassive) const;

	// CharacterWalkDamage.cpp
	float SkillValue(const NewSkillHandler& skill, const CharacterWalk& target, bool isAoe) const;
	float RawDamage(const NewSkillHandler& skill, const CharacterWalk& target, bool isAoe) const;
	float RandomMultiplier() const;
	void DealDamage(float damage, const CharacterSkillInformation& skill, CharacterWalk& target, bool critical);
	void EvaluateOnHitProc(CharacterStat chance, CharacterStat effect, CharacterWalk& target);
	bool ApplyBlind();
	bool ApplyDodge();
	void ApplyThorns(CharacterWalk* dealer, DamageType damageType);
	void ApplyCounter(DamageType damageType);
	void ApplyLastWill();
	std::int32_t TakeShieldDamage(std::int32_t taken, CharacterWalk* dealer, bool ignoreShield);
	void TriggerHealthThresholds(CharacterWalk* dealer);
	void RefreshHealth();
	void DamageVfx();
	// Over the body of `over`, who need not be this fighter.
	void ShowNumber(std::int32_t value, Traits traits, DamageType type, bool critical, const CharacterWalk& over);
	void DetatchDamageText(float stepTime);
	Vector3 TextPosition() const;
	SkillText& ShowWord() const;
	// Of a skill's two factors for bosses and for enemies, the one that counts for this fighter; 0 is none.
	float SideMultiplier(float forBoss, float forEnemy) const;

	// CharacterWalkStatus.cpp
	float CustomValue(CharacterStat stat) const;
	bool HasStatusApplied(const CharacterWalk& target, float bonusAccuracy, float bonusResistance) const;
	float GetBonusResistanceForApplyingStat(CharacterStat stat) const;
	void GiveEffect(const EffectProc& proc, CharacterWalk& receiver);
	void TriggerUpdateEffects();
	void RunDownDurations();
	void UseUpStack(CharacterStat stat, float stack);
	void ApplyBurn();
	void ApplyPoison();
	void ApplyDoom();
	void ApplyCleanse();
	void ApplyEnrage();
	void ApplyCharge();
	void PerformPassive(const Skill& skill, CharacterSkillFlags trigger, CharacterWalk* triggeredTarget);
	void OnTeamEvent(CharacterSkillFlags trigger, const Ref<CharacterWalk>& other);

	// CharacterWalkExit.cpp
	void VanishAfter(Tween motion);

	std::shared_ptr<NewCharacterHandler> characterHandler_;
	Kind kind;
	const FighterServices* services = nullptr; // from its first battle on
	Disposables disposables;                   // what Setup binds
	Token characterSpriteBind;
	std::shared_ptr<StatVFXHandler> statVFXHandler;
	std::shared_ptr<SkillExecution> skillExecution; // a new one for each battle
	DelayedCallbackSequences delayedCallbackSequences;

	float bodyHeight_ = 1;
	float bodyRadius_ = 0;

	GameState gameState{};
	CharacterState characterState_{};
	bool battleJustStarted = false;
	bool battleJustFinished = false;
	bool dead_ = false;
	bool disabled_ = false;
	bool skipped = false;  // it flees or was knocked out
	bool isWalking = true; // as the animator was last told

	Ref<CharacterPack> allyPack;
	Ref<CharacterPack> enemyPack;
	std::vector<Ref<CharacterWalk>> allCharacters;
	Ref<CharacterWalk> targetEnemy_;
	bool forceRetarget = false;
	Vector3 targetRandomOffset;
	float farFromTargetTime = 0;

	bool isTracking = false;
	Ref<Object> destinationGoal;
	Callback onReachedDestination;
	float trackingTimer = 0;

	std::vector<Skill> activeSkills;
	std::vector<Skill> passiveSkills_;
	std::vector<const NewSkillHandler*> passivesUnderWay;
	std::vector<CharacterSkillFlags> triggeredOncePerBattlePassives;
	std::uint32_t seenStatsVersion = 0;
	float globalCooldown = 0;
	float secondTriggerCooldown = 1;
	float halfSecondTriggerCooldown = 0.5f;
	float enrageTimer = 0;
	float enrageTimeToStack = 0;

	Ref<DamageText> damageTextInstance; // the number that still collects hits
	float damageTextCollectTime = 0;
	Tween healGlow;
	Tween fleeSequence;
};

// Whether a fighter exists and can still act and be hit.
inline bool IsAlive(const Ref<CharacterWalk>& fighter) { return fighter && !fighter->dead(); }
