/*
 * Binds a bar to a fighter, moves its fills as health changes are reported, and clears it for the
 * next fighter. The health, maximum and temporary stat reports meet in OnHealthChanged, which
 * reads the current numbers from the fighter instead of trusting the reported ones, and passes the
 * new share to AnimateFill. lastHealthValue holds the share the fills are heading for, and isDead
 * decides whether the parts are shown. Until TakeCritter has stored a fighter, OnHealthChanged and
 * RefreshSeparators return at once.
 */
#include "game/battle/feedback/HealthBar.h"

#include "game/battle/feedback/HealthBarIcon.h"
#include "game/critters/NewCharacterHandler.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Row.h"

namespace critters {

namespace {

// Compared with a share of the maximum, so a move of a tenth of a percent or less starts no
// animation. lastHealthValue then stays as it was, which lets small changes add up until they pass
// the limit.
constexpr float MinFillChange = 0.001f;
constexpr double DropSeconds = 0.1;

constexpr float HealthPerMark = 2000;
constexpr int MaxMarks = 30;
constexpr int MajorEvery = 10;
constexpr float MinorWidth = 2;
// Share of the holder's width.
constexpr float MaxMarkedShare = 0.8f;

Tween Drain(Image& image, float fill, double seconds) {
	return FillTo(image, fill, seconds).SetEasing(Easing::OutSine);
}

} // namespace

void HealthBar::List(Members& m) {
	HealthBarFrame::List(m);
	m("sliderParent", sliderParent)("healthSlider", healthSlider)("shieldSlider", shieldSlider);
	m("separatorHolder", separatorHolder)("separators", separators);
	m.Optional("damageFillImage", damageFillImage).Optional("healFillImage", healFillImage);
	m("levelTagEnabled", levelTagEnabled)("showSeparators", showSeparators)("autoActivate", autoActivate);
	m("showDamageFill", showDamageFill)("showHealFill", showHealFill);
	m("damageFillDuration", damageFillDuration)("healFillDuration", healFillDuration);
}

void HealthBar::OnCreated() {
	SetVisible(false);
	Show(burnImage, false);
	Show(poisonImage, false);
	Show(destructedHpFill, false);
	Show(damageFillImage, showDamageFill);
	Show(healFillImage, showHealFill);
	SetTrails(1);
}

void HealthBar::OnDestroyed() { StopTweens(); }

void HealthBar::OnLateUpdate() {
	if (target && cameraComponent) FollowTarget();
	// The exchange clears the flag as it reads it, so the frames that follow without a target
	// raise nothing until TakeCritter sets it again.
	if (!target && std::exchange(setupComplete, false)) readyToRecycle.Trigger();
}

// The length of the y axis is the body's vertical scale in the world: a yPosition of 0.8 on a body
// scaled to 1.5 puts the bar 1.2 above its origin.
void HealthBar::FollowTarget() {
	const Affine3& body = target->transform().world();
	Follow(*cameraComponent, body.origin, yPosition * body.y.length());
}

void HealthBar::InjectIconProviders(
	const StatusConditionManager::StatIcons& icons, const StatusConditionManager::EffectIcons&) {
	statIcons = &icons;
}

// The order matters. TakeCritter must come before HealthShare, which uses the fighter unchecked,
// and running tweens are stopped before the fill is set, or they would overwrite it.
// OnLevelChanged relies on isDead and isAlly, both settled by then.
void HealthBar::Setup(
	Camera* camera, bool ally, std::shared_ptr<NewCharacterHandler> critter, Object* bodyCenter, float height) {
	cameraComponent = camera;
	target = bodyCenter;
	yPosition = height;
	if (camera) FollowTarget();
	ApplySide(ally);
	SetCharacterAlive();
	TakeCritter(std::move(critter), ally);
	if (autoActivate) object().SetActive(true);
	StopTweens();
	barImage->SetFillAmount(HealthShare());
	RefreshSeparators();
	OnLevelChanged(characterHandler->currentLevel().value());
	UpdateTempStats(characterHandler->characterTemporaryStats());
}

void HealthBar::SetupBoss(std::shared_ptr<NewCharacterHandler> critter) {
	TakeCritter(std::move(critter), false);
	object().SetActive(true);
}

void HealthBar::TakeCritter(std::shared_ptr<NewCharacterHandler> critter, bool ally) {
	characterHandler = std::move(critter);
	isAlly = ally;
	setupComplete = true;
	originalMaxHealth = static_cast<float>(characterHandler->GetCharacterOriginalStat(CharacterStat::HP));
	currentHealthValue = characterHandler->currentHp().value();
	// Starting from the fighter's present share keeps the next OnHealthChanged from animating away
	// from the previous fighter's fill.
	lastHealthValue = HealthShare();
	SetTrails(lastHealthValue);
	SetVisible(true);
}

void HealthBar::ResetBar() {
	healthSlider->SetFillAmount(1);
	destructedHpFill->SetFillAmount(0);
	shieldSlider->SetFillAmount(0);
	HideParts();
	StopTweens();
	SetTrails(1);
	lastHealthValue = 1;
}

float HealthBar::HealthShare() const {
	return Share(characterHandler->currentHp().value(), characterHandler->GetCharacterBattleStat(CharacterStat::HP));
}

// Shares are taken from the maximum in battle, so the fill can move when only that maximum
// changes.
void HealthBar::OnHealthChanged() {
	if (!characterHandler) return;
	currentHealth = characterHandler->currentHp().value();
	const float battleMaxHealth = characterHandler->GetCharacterBattleStat(CharacterStat::HP);
	if (const float fill = Share(currentHealth, battleMaxHealth); std::abs(fill - lastHealthValue) > MinFillChange)
		AnimateFill(fill);
	// Hidden without a shield: it would show through behind the animated health.
	const float shield = characterHandler->GetTemporaryStat(CharacterStat::Shield);
	// With 600 health, 200 shield and a maximum of 1,000, this fill reaches 0.8 behind the
	// health's 0.6.
	shieldSlider->SetFillAmount(shield > 0 ? Share(shield + currentHealth, battleMaxHealth) : 0);

	// isDead limits these calls to real changes of state, and a fighter that regains health gets
	// its bar back.
	if (currentHealth <= 0 && !isDead)
		SetCharacterDeath();
	else if (currentHealth > 0 && isDead)
		SetCharacterAlive();
}

// The exchange stores the new target and yields the old one, which tells damage from healing. From
// 0.8 to 0.5, the bar drops within DropSeconds while the damage trail takes damageFillDuration.
// From 0.5 to 0.8, both trails jump to 0.8 and the bar follows over healFillDuration. The old
// tweens are stopped first, so that they don't pull the fills elsewhere.
void HealthBar::AnimateFill(float fill) {
	const bool isDamage = fill < std::exchange(lastHealthValue, fill);
	StopTweens();
	healthBarTween = Drain(*barImage, fill, isDamage ? DropSeconds : healFillDuration);
	if (!isDamage) return SetTrails(fill);
	if (Image* trail = DamageTrail()) damageFillTween = Drain(*trail, fill, damageFillDuration);
	if (Image* trail = HealTrail()) trail->SetFillAmount(fill);
}

void HealthBar::SetTrails(float fill) {
	for (Image* trail : {DamageTrail(), HealTrail()}) {
		if (trail) trail->SetFillAmount(fill);
	}
}

void HealthBar::StopTweens() {
	healthBarTween.Kill();
	damageFillTween.Kill();
}

void HealthBar::OnCurrentHPChanged(float health) {
	if (std::exchange(currentHealthValue, health) != health) OnHealthChanged();
}

// The reported maximum is not used, because OnHealthChanged asks the fighter for it.
void HealthBar::OnMaxHPChanged(float) {
	RefreshSeparators();
	OnHealthChanged();
}

void HealthBar::OnLevelChanged(std::uint8_t level) {
	Show(levelTextHolder, levelTagEnabled && !isDead);
	levelTextHolder->SetTint(SideColor(isAlly));
	WriteLevel(level);
}

void HealthBar::SetCharacterAlive() {
	isDead = false;
	sliderParent->SetActive(true);
	Show(levelTextHolder, levelTagEnabled);
}

void HealthBar::SetCharacterDeath() {
	isDead = true;
	HideParts();
}

void HealthBar::HideParts() {
	sliderParent->SetActive(false);
	for (const Ref<Image>& image : {levelTextHolder, burnImage, poisonImage}) Show(image, false);
	// Entries are null for stats that have had no icon so far.
	for (const Ref<HealthBarIcon>& icon : stats) {
		if (icon) icon->ShowStatus(false);
	}
}

void HealthBar::UpdateTempStats(const OrderedMap<CharacterStat, float>& temporaryStats) {
	// Comes first because it can change isDead, and the icons of a dead fighter must stay hidden.
	OnHealthChanged();
	if (isDead) return;
	for (const auto& [stat, value] : temporaryStats) RefreshStatIcon(stat, value);
	RefreshBurnAndPoison(
		temporaryStats.ValueOr(CharacterStat::Burn, 0), temporaryStats.ValueOr(CharacterStat::Poison, 0), maxHealth());
}

// An existing icon takes every value, including the 0 that hides it. The checks below only decide
// whether a new one is worth creating.
void HealthBar::RefreshStatIcon(CharacterStat stat, float value) {
	const auto index = static_cast<std::size_t>(stat);
	if (index < stats.size() && stats[index]) return stats[index]->UpdateValue(value);
	if (value == 0 || IsHiddenFromHealthBar(stat)) return;
	const auto* provider = statIcons ? statIcons->Find(stat) : nullptr;
	if (!provider) return;

	// The vector grows just far enough: a stat with index 7 in an empty vector makes eight
	// entries, seven of them null.
	stats.resize(std::max(stats.size(), index + 1));
	stats[index] = statPrefab.Instantiate(statHolder.get()).Find<HealthBarIcon>();
	stats[index]->Setup(stat, (*provider)->sprite());
	stats[index]->UpdateValue(value);
}

void HealthBar::RefreshSeparators() {
	if (!showSeparators || !characterHandler) return;
	const float withShield = characterHandler->currentHp().value() +
		characterHandler->GetTemporaryStat(CharacterStat::Shield);
	// Health plus shield can exceed the maximum, and the marks then cover that larger total.
	RefreshSeparatorsStatic(*separatorHolder, separators, std::max(originalMaxHealth, withShield), 1);
}

void HealthBar::RefreshSeparatorsStatic(
	Row& holder, const std::vector<Ref<Image>>& separators, float totalMaxHealth, float widthMultiplier) {
	// If there are too many marks, only every tenth is kept, and drawn twice as wide.
	int count = std::max(RoundDown(totalMaxHealth / HealthPerMark), 0);
	const bool decimated = count > MaxMarks;
	// 100,000 health would need 50 marks, so step 10 is tried and gives 100,000 / 20,000 = 5. At
	// 700,000 that still leaves 35, and step 100 brings it to 4.
	for (float step = MajorEvery; count > MaxMarks; step *= MajorEvery)
		count = RoundUp(totalMaxHealth / (step * HealthPerMark));

	const Vector2 room = holder.object().transform().rectangle()->size();
	const float minorWidth = MinorWidth * widthMultiplier * (decimated ? 2 : 1);
	// Major marks are twice as wide, so each counts once more: 20 marks take 22 widths, or 44
	// units at a multiplier of 1.
	const float sum = minorWidth * static_cast<float>(count + count / MajorEvery);
	const float scale = sum > MaxMarkedShare * room.x ? MaxMarkedShare * room.x / sum : 1;
	// The remaining width is split into one gap more than there are marks, the first of them made
	// by the left padding. 20 marks in a room of 200 leave 156 / 21, about 7.4, and a padding of
	// 7. With no marks the divisor is still 1.
	holder.spacing = (room.x - sum * scale) / static_cast<float>(count + 1);
	holder.padding = {.left = RoundHalfToEven(holder.spacing)};
	holder.InvalidateMeasure();

	for (int mark = 1; const Ref<Image>& separator : separators) {
		const bool major = mark % MajorEvery == 0;
		// The increment belongs here, after major was worked out for the same mark. Separators
		// beyond count are hidden.
		Show(separator, mark++ <= count);
		separator->object().transform().rectangle()->SetSize(
			{scale * minorWidth * (major ? 2 : 1), major || decimated ? room.y : room.y / 2});
	}
}

} // namespace critters
