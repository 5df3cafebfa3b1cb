/*
 * Connects the body of a fighter with its critter and takes it through setup, battle and
 * destruction. SetCritter has to come first, because the other steps read the critter.
 * DoBasicSetup binds the picture, a binding that outlasts battles, while Setup replaces everything
 * bound for a single battle. Changes to stats run through UpdateStat, which writes to the critter,
 * lets the fighter react and then updates the looping effect. A new picture runs through
 * RefreshSprite into RefreshSize, which also sets the body measures.
 */
#include "game/battle/fighters/CharacterWalk.h"

#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/StatVFXHandler.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/skills/SkillExecution.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/SoundEvents.h"
#include "game/rules/Defines.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Painter.h"

#include <algorithm>

namespace critters {

namespace {

constexpr float BattleSpeed = 1.6f;
// More than 27 hours, so in practice the stun lasts until something removes it.
constexpr float CaptureStunSeconds = 99999;
constexpr float MaxRandomStats = 100; // at once
constexpr double LevelUpEffectSeconds = 3;
constexpr double HealGlowSeconds = 2.75;

// The effects are made for an adult critter of this size, in picture units.
constexpr Vector2 UsualDrawing{200, 200};
constexpr float SpeciesCanvas = 256;
// Share of the picture's width. The rest, for example a tail, may overlap other fighters.
constexpr float SolidShare = 0.92f;

} // namespace

void CharacterWalk::List(Members& m) {
	m("stance", stance)("characterSpriteParent", characterSpriteParent)("vfxParent", vfxParent);
	m("attackStartPosition", attackStartPosition)("bodyCenter", bodyCenter)("positionVfxParent", positionVfxParent);
	m("characterBodySpriteRenderer", characterBodySpriteRenderer)("animator", animator);
	m("healVFX", healVFX)("capturableVFX", capturableVFX)("dismissVFX", dismissVFX);
	m("damageTextPrefab", damageTextPrefab)("skillTextPrefab", skillTextPrefab)("levelUpVFXPrefab", levelUpVFXPrefab);
	m("speed", speed)("dmCoefA", dmCoefA)("dmCoefB", dmCoefB);
}

void CharacterWalk::OnEnabled() { GameplaySimulator::RegisterSimulationHandler(this); }
void CharacterWalk::OnDisabled() { GameplaySimulator::UnregisterSimulationHandler(this); }

void CharacterWalk::OnDestroyed() {
	healGlow.Kill();
	disposables.Dispose();
	// The bindings of the battle are disposed by now, so the callback runs when the fighter no
	// longer listens to its teams.
	if (onDeath) onDeath();
	if (characterSpriteBind) characterSpriteBind->Dispose();
}

void CharacterWalk::SetCritter(std::shared_ptr<NewCharacterHandler> critter, Kind newKind) {
	characterHandler_ = std::move(critter);
	kind = newKind;
}

void CharacterWalk::DoBasicSetup() {
	// This takes a random draw, so removing or moving the line would shift the draws that follow.
	animator->SetFloat(FighterAnimation::Offset, Random::Value());
	SetSimulationSpeed(GameplaySimulator::speed());
	capturableVFX->SetActive(capturable());
	// A repeated call must drop the earlier binding, or each new picture would be handled twice.
	if (characterSpriteBind) characterSpriteBind->Dispose();
	characterSpriteBind = characterHandler_->binder().BindAndInvoke(this, &CharacterWalk::RefreshSprite);
}

void CharacterWalk::Setup(CharacterPack& ownPack, CharacterPack& otherPack, const FighterServices& fighterServices) {
	object().SetName(characterHandler_->id());
	allyPack = &ownPack;
	enemyPack = &otherPack;
	services_ = &fighterServices;
	UpdateBattleData();
	// Ends the bindings and the effect handler of the battle before. This has to precede the new
	// handler, which would otherwise be disposed along with them.
	disposables.Dispose();
	statVFXHandler = Make<StatVFXHandler>(positionVfxParent, services_->statusConditionManager);
	disposables.Add(statVFXHandler);
	BindForBattle();
	RefreshStatusDisplay();
	SetSimulationSpeed(GameplaySimulator::speed());
}

void CharacterWalk::BindForBattle() {
	using enum CharacterSkillFlags;
	const NewCharacterHandler& critter = *characterHandler_;
	disposables.Add(GameRestartEvent::Bind(this, [this] {
		if (exists()) object().SetActive(false);
	}));
	// The bar is looked up at each event, not at binding. A boss may have none, and a bar that is
	// set later still receives the changes from then on.
	disposables.Add(critter.maxHp().BindAndInvoke(this, [this](float maxHp) {
		if (healthBar) healthBar->OnMaxHPChanged(maxHp);
	}));
	disposables.Add(critter.currentHp().BindAndInvoke(this, [this](float hp) {
		if (healthBar) healthBar->OnCurrentHPChanged(hp);
	}));
	disposables.Add(critter.currentLevel().BindAndInvoke(this, [this](std::uint8_t level) {
		if (healthBar) healthBar->OnLevelChanged(level);
	}));
	// Bound without an immediate call, unlike the binding above; otherwise every battle would
	// begin with the level-up effect.
	disposables.Add(critter.currentLevel().Bind(this, &CharacterWalk::LevelUpAnimation));

	const auto listen = [this](IEventBinder<Ref<CharacterWalk>>& event, CharacterSkillFlags trigger) {
		disposables.Add(
			event.Bind(this, [this, trigger](const Ref<CharacterWalk>& other) { OnTeamEvent(trigger, other); }));
	};
	listen(allyPack->onCharacterDefeated, TriggerOnAllyDefeated);
	listen(enemyPack->onCharacterDefeated, TriggerOnEnemyDefeated);
	listen(allyPack->onCharacterUsedSkill, TriggerOnAllyUsedSkill);
}

void CharacterWalk::UpdateBattleData() {
	std::vector<Ref<CharacterWalk>> allCharacters;
	// Before Setup both packs are null and the list stays empty. Dead fighters are kept, since
	// only null references are left out.
	for (const Ref<CharacterPack>& pack : {allyPack, enemyPack}) {
		if (!pack) continue;
		for (const Ref<CharacterWalk>& fighter : pack->characters()) {
			if (fighter) allCharacters.push_back(fighter);
		}
	}
	movement_.SetAllCharacters(std::move(allCharacters));
}

void CharacterWalk::SetGameState(GameState state) {
	gameState = state;
	if (state == GameState::Walking) {
		battleJustFinished = true;
	} else if (state == GameState::Battle) {
		skillExecution = Make<SkillExecution>(*this);
		battleJustStarted = true;
		// The flag may still be set if the scene was restarted in this frame. It would end the new battle at once.
		battleJustFinished = false;
	} else if (state == GameState::Capturing && !ally()) {
		UpdateStat(CharacterStat::Stun, CaptureStunSeconds);
	}
}

void CharacterWalk::CheckBattleStart() {
	// The order matters. Old temporary stats go first, so that those granted by the start passives
	// survive, and the list of passives and the once-per-battle record are renewed before anything
	// is triggered.
	ResetTemporaryStats();
	passiveSkills_.clear();
	characterHandler_->AggregatePurchasedPassiveSkills(passiveSkills_);
	UpdateSpeed();
	ClearTriggeredOncePerBattlePassives();
	TriggerPassives(CharacterSkillFlags::TriggerOnBattleStarted, this);
	SetSkillsToCooldown(true);
	RefreshSize();
}

void CharacterWalk::CheckBattleFinish() {
	ResetTemporaryStats();
	TriggerPassives(CharacterSkillFlags::TriggerOnBattleEnded, this);
	isImmortal = bigDamage = false;
	// This follows the passives because one that grants Dash would set the speed again through
	// UpdateStat.
	ResetSpeed();
	ClearTriggeredOncePerBattlePassives();
}

float CharacterWalk::currentHp() const { return characterHandler_->currentHp().value(); }
float CharacterWalk::BattleStat(CharacterStat stat) const { return characterHandler_->GetCharacterBattleStat(stat); }
bool CharacterWalk::Has(CharacterStat status) const { return characterHandler_->HasStatApplied(status); }

void CharacterWalk::AggregateAllSkills(std::vector<Skill>& list) const {
	characterHandler_->AggregatePurchasedSkills(list);
}

void CharacterWalk::UpdateSpeed() {
	using enum CharacterRole;
	if (BattleStat(CharacterStat::Dash) > 0) {
		speed = Defines::DashSpeed;
		// Spends one point of Dash. As the value is negative, UpdateStat does not call
		// OnStatReceived, which would lead back here and use up the remaining points as well.
		return UpdateStat(CharacterStat::Dash, -1);
	}
	const CharacterRole role = characterHandler_->role();
	// A role outside these four keeps the speed it has.
	if (role == Tank || role == Fighter || role == Mage || role == Support) speed = BattleSpeed;
}

Vector3 CharacterWalk::CharacterSize() const {
	const float size = characterHandler_->Size(ally(), capturable());
	return {ally() ? size : -size, size, 1};
}

void CharacterWalk::RefreshSize() {
	const Vector3 size = CharacterSize();
	characterSpriteParent->transform().SetScale(size);

	// Anchors and status effects follow the size of the picture, which is small for a baby and large for a boss.
	const float figureScale = characterBodySpriteRenderer->object().transform().scale().y;
	// Without a picture the usual size stands in, so that the scales and body measures below do
	// not collapse to zero.
	const Vector2 drawn = characterBodySpriteRenderer->sprite() ? characterBodySpriteRenderer->drawnSize()
																: UsualDrawing;
	const float toWorld = figureScale / Painter::PictureUnitsPerWorldUnit;
	vfxParent->transform().SetScale(drawn.y * toWorld);
	// At a figure scale of 1, a drawing 200 units high leaves the effects at the critter's size,
	// and one of 100 units halves them.
	positionVfxParent->transform().SetScale(size.y * figureScale * drawn.y / UsualDrawing.y);
	bodyHeight_ = size.y * drawn.y * toWorld;
	// The width uses size.y too, because size.x is negative for enemies. Halving the solid width
	// gives the radius.
	bodyRadius_ = size.y * drawn.x * toWorld * SolidShare / 2;
}

void CharacterWalk::RefreshSprite(const Sprite& sprite) {
	if (!exists()) return;
	characterBodySpriteRenderer->SetSprite(sprite);
	// Bosses have larger pictures, which show an angry face already.
	const bool isSpecies = sprite.height() <= SpeciesCanvas;
	characterBodySpriteRenderer->SetFrowns(isSpecies && !ally() && !capturable());
	// Must follow SetSprite, since the measures are taken from the picture that is set.
	RefreshSize();
}

void CharacterWalk::UpdateStat(CharacterStat stat, float value, std::int32_t maxValue, std::int32_t minValue,
	bool dontStack, CharacterWalk* causer) {
	// For a random buff or debuff, each point of the value applies another random stat.
	const bool isRandom = stat == CharacterStat::RandomBuff || stat == CharacterStat::RandomDebuff;
	// Also limits the loop below to 100 rounds.
	if (isRandom) value = std::min(value, MaxRandomStats);
	// An ordinary stat takes one round, even if the value is zero or negative. A RandomBuff of 3
	// takes three rounds, with the values 3, 2 and 1.
	do {
		characterHandler_->UpdateTemporaryStat(stat, value, maxValue, minValue, dontStack);
		if (value > 0) OnStatReceived(stat, causer, value);
		// Comes after the reactions, because they can change the stat again: a first point of Dash
		// is already spent by UpdateSpeed, so the effect is told of a reset.
		if (statVFXHandler) statVFXHandler->OnCharacterStatUpdated(stat, BattleStat(stat) <= 0);
		// Later rounds replace instead of adding; otherwise the 3, 2 and 1 of the example could
		// add up on one stat.
		dontStack = true;
	} while (isRandom && --value > 0);
}

// UpdateStat calls this just for positive values, so a stat that is lowered or runs down causes no
// reaction. The causer may be null.
void CharacterWalk::OnStatReceived(CharacterStat stat, CharacterWalk* causer, float) {
	if (IsBoolean(stat) && !critters::IsBuff(stat, characterHandler_->GetTemporaryStat(stat)))
		TriggerPassives(CharacterSkillFlags::TriggerOnReceiveDebuff, causer);
	if (stat == CharacterStat::Confusion) movement_.ForceRetarget();
	if (stat == CharacterStat::Dash) UpdateSpeed();
	if (stat == CharacterStat::Sleep) TriggerPassives(CharacterSkillFlags::TriggerOnSleep, causer);
}

void CharacterWalk::ResetTemporaryStats() {
	characterHandler_->ResetTemporaryStats();
	// The critter's reset bypasses UpdateStat, so the effects and the bar would go on showing the
	// old stats without this.
	RefreshStatusDisplay();
}

void CharacterWalk::RefreshStatusDisplay() {
	if (statVFXHandler) statVFXHandler->HideEnded(*characterHandler_);
	if (healthBar) healthBar->UpdateTempStats(characterHandler_->characterTemporaryStats());
}

// A boss's bar belongs to the screen, which decides when to show it.
void CharacterWalk::HideHealthBar() {
	if (healthBar && !boss()) healthBar->SetVisible(false);
}

void CharacterWalk::SetSimulationSpeed(int gameSpeed) {
	if (animator) animator->SetRate(gameSpeed);
}

void CharacterWalk::PlayAnimation(std::string_view clip) {
	if (!dead_) animator->Play(clip);
}

void CharacterWalk::LevelUpAnimation() {
	if (dead_ || !exists()) return;
	levelUpVFXPrefab.Instantiate(positionVfxParent.get()).DestroyAfter(LevelUpEffectSeconds);
	PlayAnimation(FighterAnimation::LevelUp);
	PlayGameplaySoundEvent::Trigger(GameplaySound::LevelUp);
}

void CharacterWalk::PlayHealEffect() {
	// The earlier timer has to go, or it would cut the new glow short: with a second heal after 2
	// seconds, the glow would vanish 0.75 seconds later.
	healGlow.Kill();
	// Switching off first makes a glow that is still active start again.
	healVFX->SetActive(false);
	healVFX->SetActive(true);
	// Captures the glow instead of the fighter and checks it, since the object may be gone when
	// the pause ends.
	healGlow = Sequence().AppendPause(HealGlowSeconds).AppendCallback([glow = healVFX] {
		if (glow) glow->SetActive(false);
	});
}

} // namespace critters
