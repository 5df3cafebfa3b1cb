#pragma once

#include "game/battle/fighters/DamageType.h"
#include "game/battle/fighters/FighterMovement.h"
#include "game/battle/fighters/FighterStatuses.h"
#include "game/battle/simulation/DelayedCallbackSequence.h"
#include "game/battle/simulation/GameState.h"
#include "game/battle/simulation/IGameplaySimulationHandler.h"
#include "game/critters/CharacterBattleStats.h"
#include "game/critters/Traits.h"
#include "game/skills/CharacterSkillFlags.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Animator;
class Figure;
class ParticleSystem;
class Sprite;
} // namespace velmora

namespace critters {

class CharacterPack;
class DamageText;
class FighterServices;
class HealthBar;
class NewCharacterHandler;
class NewSkillHandler;
class SkillExecution;
class SkillText;
class StatVFXHandler;
struct CharacterSkillInformation;

ENUM(CharacterState, Walking, BattleAttack, BattleSpecial, BattleIdle, Dismissed);

// A fighter in the battle scene, of either team: the body of one critter. Outside battles it walks with its team. In
// a battle it uses skills as their cooldowns allow, and reacts to hits and other events, also with passive skills.
// FighterMovement chooses the target and walks there, FighterStatuses applies temporary stats and runs them down, and
// SkillExecution plays the skills. Health, stats and cooldowns are stored in the critter (NewCharacterHandler).
//
// Each section below has a source file of its own. Battles must be reproducible, so the number and order of random
// draws matter: some draws are made although their result is not used.
class CharacterWalk : public Component, public IGameplaySimulationHandler {
public:
	using Skill = std::shared_ptr<NewSkillHandler>;
	using Callback = std::function<void()>;

	struct Kind {
		bool ally = false;
		bool boss = false;
		bool capturable = false;
	};

	// Parts of the template.
	Ref<Object> stance;                // offsets the whole picture; see BodySpacing
	Ref<Object> characterSpriteParent; // scale: size and facing; position: a small random offset
	Ref<Object> vfxParent;             // parent of the next two; scaled to the height of the picture
	Ref<Object> attackStartPosition;
	Ref<Object> bodyCenter;
	Ref<Object> positionVfxParent; // follows the body; parent of the status effects
	Ref<Figure> characterBodySpriteRenderer;
	Ref<Animator> animator;
	Ref<Object> healVFX;
	Ref<Object> capturableVFX;
	Ref<ParticleSystem> dismissVFX;
	TemplateRef damageTextPrefab;
	TemplateRef skillTextPrefab;
	TemplateRef levelUpVFXPrefab;
	float speed = WalkingSpeed; // in world units per gameplay second
	float dmCoefA = 0.85f;      // see BattleFormulas::MitigatedDamage
	std::int32_t dmCoefB = 1500;

	Ref<HealthBar> healthBar; // set by the screen; may be null for a boss
	CinematicMode cinematicMode{};
	// Cheats for tutorials. The last two end with the battle.
	bool noCrits = false;
	bool isImmortal = false; // a hit takes at most a thirtieth of the present health
	bool bigDamage = false;  // skills deal five times the damage
	// Called when the fighter is destroyed.
	Callback onDeath;

	// Life cycle and display: CharacterWalk.cpp

	// Call once, right after the fighter is created.
	void SetCritter(std::shared_ptr<NewCharacterHandler> critter, Kind kind);
	void DoBasicSetup();
	// Call before each battle. allyPack is the fighter's own team, also for enemies.
	void Setup(CharacterPack& allyPack, CharacterPack& enemyPack, const FighterServices& services);
	// Updates the list of fighters on the field.
	void UpdateBattleData();
	void SetGameState(GameState state);
	virtual void CheckBattleStart();
	void CheckBattleFinish();

	const std::shared_ptr<NewCharacterHandler>& characterHandler() const { return characterHandler_; }
	bool ally() const { return kind.ally; }
	bool boss() const { return kind.boss; }
	bool capturable() const { return kind.capturable; }
	// True once it is defeated or dismissed: it neither acts nor can be a target.
	bool dead() const { return dead_; }
	bool disabled() const { return disabled_; }
	CharacterState characterState() const { return characterState_; }
	CharacterWalk* targetEnemy() const { return movement_.targetEnemy(); }
	// Null before the first battle.
	CharacterPack* team() const { return allyPack.get(); }
	FighterMovement& movement() { return movement_; }
	// Null before the first battle.
	const FighterServices* services() const { return services_; }
	Vector3 position() const { return object().transform().worldPosition(); }
	Vector3 centerPosition() const { return bodyCenter->transform().worldPosition(); }
	// The position of the picture, which can differ a little from position().
	Vector3 feetPosition() const { return characterSpriteParent->transform().worldPosition(); }
	// From the position in the rules to the picture; see BodySpacing.
	Vector3 pictureOffset() const { return stance->transform().position(); }
	// The size of the picture, in world units.
	float bodyHeight() const { return bodyHeight_; }
	float bodyRadius() const { return bodyRadius_; }
	float currentHp() const;
	float BattleStat(CharacterStat stat) const;
	bool Has(CharacterStat status) const;
	void AggregateAllSkills(std::vector<Skill>& list) const;

	// Sets the speed for a battle. Uses up the temporary stat Dash.
	void UpdateSpeed();
	void ResetSpeed() { speed = WalkingSpeed; }
	// x is negative for enemies, which face left.
	virtual Vector3 CharacterSize() const;
	void RefreshSize();
	void RefreshSprite(const Sprite& sprite);
	// With dontStack the value replaces the present one; otherwise it is added.
	void UpdateStat(CharacterStat stat, float value, std::int32_t maxValue = CharacterBattleStats::NoMaximum,
		std::int32_t minValue = CharacterBattleStats::NoMinimum, bool dontStack = false,
		CharacterWalk* causer = nullptr);
	virtual void OnStatReceived(CharacterStat stat, CharacterWalk* causer, float value);
	void ResetTemporaryStats();
	// Shows the temporary stats as they are now.
	void RefreshStatusDisplay();
	// Does nothing while the fighter is dead.
	void PlayAnimation(std::string_view clip);
	void LevelUpAnimation();
	void PlayHealEffect();

	void TriggerDestroy() override { object().Destroy(); }
	void SetSimulationSpeed(int gameSpeed) override;
	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void OnDestroyed() override;

	// One simulation step, and skills: CharacterWalkSkills.cpp

	void Simulate() override;
	virtual void MoveAndAttack(const Callback& onHitCallback);
	virtual void HandleCooldowns();
	void ApplyCooldownOnSkill(NewSkillHandler& skill, float cooldownFactor);
	void SetSkillOnCooldown(NewSkillHandler& skill);
	void SetSkillsToCooldown(bool battleStart);
	// Starts the skill if the skill and the fighter are ready, or in any case with forceUse.
	virtual void UseSkill(const Skill& skill, const Callback& onHitCallback, bool forceUse);
	void ScheduleSkill(const Skill& attack, float delay, const Callback& onHitCallback);
	void PerformSkill(const Skill& attack, const Callback& onHitCallback);
	// Uses the passive skills that react to this trigger. triggeredTarget is the other fighter in the event.
	void TriggerPassives(CharacterSkillFlags trigger, CharacterWalk* triggeredTarget);
	// Uses those that are triggered by time, or by a single opponent being left.
	void TriggerTickPassives();
	void ClearTriggeredOncePerBattlePassives() { triggeredOncePerBattlePassives.clear(); }

	// Hits and heals: CharacterWalkDamage.cpp

	// Called when one of this fighter's skills reaches its target. Heals or damages it, depending on the skill.
	void ApplySkill(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	virtual void HitCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	void HealCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe);
	// Negative damage heals. skill and dealer may be null.
	void ChangeHealth(std::int32_t damage, const CharacterSkillInformation* skill, CharacterWalk* dealer,
		DamageType damageType, bool critical);
	void TakeDamage(std::int32_t taken, DamageType damageType, bool critical, CharacterWalk* dealer,
		const CharacterSkillInformation* skill);
	void Heal(std::int32_t amount, const CharacterSkillInformation* skill, bool animated);
	virtual void ApplyRegeneration();
	virtual float CalculateDamageMitigation(float damage, float defense) const;
	// Shows the number above the given fighter, which may be another than this one.
	void ShowNumber(std::int32_t value, Traits traits, DamageType type, bool critical, const CharacterWalk& over);
	SkillText& ShowWord() const;

	// Ways to leave the scene: CharacterWalkExit.cpp

	// A capturable fighter stays on the field.
	void Die();
	// Each fighter flees or is knocked out at most once, even if it is already dead.
	void FleeAndDie();
	void KnockOutAndDie();
	// Leaves the party in a cloud of dust.
	void Dismiss(float delay);
	// Walks off to the left. Used for captures, in which only the leader fights.
	void StepAside();
	void Disable() { disabled_ = true; }
	// Lets a defeated wild critter run away.
	void MarkAlive() { dead_ = false; }

protected:
	static constexpr float WalkingSpeed = 2;

	const std::vector<Skill>& passiveSkills() const { return passiveSkills_; }
	bool isFighting() const { return gameState == GameState::Battle && !dead_; }

private:
	// CharacterWalk.cpp
	void BindForBattle();
	void HideHealthBar();

	// CharacterWalkSkills.cpp
	void SwitchBattleState();
	float CollectActiveSkills();
	void EndAttack();
	bool ConsumeMulticast();
	void AnnounceSkill(const Skill& skill, const CharacterPack* slotsOf, bool isMulticast, bool isPassive) const;
	void PerformPassive(const Skill& skill, CharacterSkillFlags trigger, CharacterWalk* triggeredTarget);
	void OnTeamEvent(CharacterSkillFlags trigger, const Ref<CharacterWalk>& other);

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
	void DetatchDamageText(float stepTime);
	Vector3 TextPosition() const;
	// Returns the factor for a boss or the one for an enemy, whichever applies to this fighter; 1 if neither does.
	float SideMultiplier(float forBoss, float forEnemy) const;

	// CharacterWalkExit.cpp
	void VanishAfter(Tween motion);

	std::shared_ptr<NewCharacterHandler> characterHandler_;
	Kind kind;
	FighterMovement movement_{*this};
	FighterStatuses statuses{*this};
	const FighterServices* services_ = nullptr;
	Disposables disposables; // the bindings of the present battle
	Token characterSpriteBind;
	std::shared_ptr<StatVFXHandler> statVFXHandler;
	std::shared_ptr<SkillExecution> skillExecution; // replaced for each battle
	DelayedCallbackSequences delayedCallbackSequences;

	float bodyHeight_ = 1;
	float bodyRadius_ = 0;

	GameState gameState{};
	CharacterState characterState_{};
	bool battleJustStarted = false;
	bool battleJustFinished = false;
	bool dead_ = false;
	bool disabled_ = false;
	bool skipped = false; // it has fled or was knocked out

	Ref<CharacterPack> allyPack;
	Ref<CharacterPack> enemyPack;

	std::vector<Skill> activeSkills;
	std::vector<Skill> passiveSkills_;
	std::vector<const NewSkillHandler*> passivesUnderWay;
	std::vector<CharacterSkillFlags> triggeredOncePerBattlePassives;
	float globalCooldown = 0;

	Ref<DamageText> damageTextInstance; // the number to which further hits are added
	float damageTextCollectTime = 0;
	Tween healGlow;
	Tween fleeSequence;
};

// True for a fighter that exists and is not dead.
inline bool IsAlive(const Ref<CharacterWalk>& fighter) { return fighter && !fighter->dead(); }

} // namespace critters
