/*
 * Draws a fighter's health, shield, level and temporary stats by reading them from characterWalk.
 * OnLateUpdate handles the position, the overlays and the stat icons each frame, and does nothing
 * until the fighter has its handler. Refresh handles the rest when called, and needs that handler
 * to exist already.
 */
#include "game/battle/feedback/HealthBar_OLD.h"

#include "game/battle/feedback/HealthBarIcon.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/critters/NewCharacterHandler.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

namespace {

constexpr float Height = 0.8f;

float BaseHealth(const NewCharacterHandler& critter) {
	return static_cast<float>(critter.GetCharacterOriginalStat(CharacterStat::HP));
}

} // namespace

void HealthBar_OLD::List(Members& m) {
	HealthBarFrame::List(m);
	m("characterWalk", characterWalk)("slider", slider)("shieldFill", shieldFill);
}

void HealthBar_OLD::OnStarted() {
	ApplySide(characterWalk->ally());
	slider->object().SetActive(true);
	Show(levelTextHolder, true);
}

void HealthBar_OLD::OnLateUpdate() {
	if (!characterWalk || !characterWalk->characterHandler()) return;
	// Without a camera the bar keeps its position, but the overlays and icons below are still
	// updated.
	if (const Ref<Camera>& camera = GameplayStatic::mainCameraInstance)
		Follow(*camera, characterWalk->centerPosition(), Height);
	const NewCharacterHandler& critter = *characterWalk->characterHandler();
	RefreshBurnAndPoison(critter.GetTemporaryStat(CharacterStat::Burn), critter.GetTemporaryStat(CharacterStat::Poison),
		BaseHealth(critter));
	RefreshStats(critter);
}

void HealthBar_OLD::RefreshStats(const NewCharacterHandler& critter) {
	for (const auto& [stat, value] : critter.characterTemporaryStats()) {
		Ref<HealthBarIcon>& icon = stats[stat];
		// Created once per stat and then kept; a value of 0 or less only hides it.
		if (!icon) icon = statPrefab.Instantiate(statHolder.get()).Find<HealthBarIcon>();
		icon->ShowStatus(value > 0);
		if (value > 0) icon->iconNameText->SetText(Format("{0} {1}", NameOf(stat), value));
	}
}

void HealthBar_OLD::Refresh() {
	const NewCharacterHandler& critter = *characterWalk->characterHandler();
	const float whole = BaseHealth(critter);
	// The temporary HP stat is a change to the maximum: -200 on a base of 1,000 gives a loss of
	// 200 and a fill of 0.2. A gain makes this negative, and the fill is hidden.
	const float lost = -critter.GetTemporaryStat(CharacterStat::HP);
	WriteLevel(critter.level());
	slider->SetValue(Share(characterWalk->currentHp(), whole));
	destructedHpFill->SetFillAmount(Share(std::abs(lost), whole));
	Show(destructedHpFill, lost > 0);
	// The factor 2 makes the shield opaque at half the base health: 250 of 1,000 gives an alpha of
	// 0.5.
	shieldFill->SetAlpha(std::min(Share(2 * characterWalk->BattleStat(CharacterStat::Shield), whole), 1.0f));
	// Thanks to the exchange, ShowAlive runs only when the state flips.
	if (const bool dead = characterWalk->currentHp() <= 0; std::exchange(isDead, dead) != dead) ShowAlive(!dead);
}

void HealthBar_OLD::ShowAlive(bool alive) {
	slider->object().SetActive(alive);
	for (const Ref<Image>& image : {levelTextHolder, burnImage, poisonImage}) Show(image, alive);
}

} // namespace critters
