/*
 * Raises an item's level and, at levels 3, 7, 11 and 15, makes one change to its secondary
 * effects: the slot of that level is unlocked if the rarity left it locked, otherwise a random
 * unlocked effect improves. Also maps effects to short labels.
 */
#include "game/equipment/EquipmentHelper.h"

#include "game/critters/CharacterInstance.h"
#include "velmora/base/random/RandomChoice.h"

namespace critters {

namespace {

// Collects pointers rather than copies, so that the chosen effect changes inside the item's own
// array.
void ImproveAnyEffect(Array<CharacterItemEffectInstance>& effects) {
	std::vector<CharacterItemEffectInstance*> unlocked;
	for (CharacterItemEffectInstance& effect : effects) {
		if (effect.unlocked()) unlocked.push_back(&effect);
	}
	if (!unlocked.empty()) {
		CharacterItemEffectInstance& effect = *Choose(unlocked);
		effect.SetEffectLevel(static_cast<std::uint8_t>(effect.effectLevel() + 1));
	}
}

} // namespace

void Upgrade(CharacterEquipmentInstance& item) {
	item.SetLevel(static_cast<std::uint8_t>(item.level() + 1));
	if (item.level() % 4 != 3 || item.level() > 15) return;
	// An item starts with one unlocked effect less than the number of its rarity. Levels 3, 7, 11 and 15 unlock the
	// others.
	const std::size_t slot = item.level() / 4;
	// For a rarity numbered 3, level 7 gives slot 1 and 3 <= 2 is false, so an effect improves;
	// level 11 gives slot 2 and 3 <= 3 unlocks it.
	const bool slotIsLocked = item.rarity() >= Rarity::Common && static_cast<std::size_t>(item.rarity()) <= slot + 1;
	if (slotIsLocked && slot < item.effects().size()) {
		item.effects()[slot].SetUnlocked(true);
		item.effects()[slot].SetEffectLevel(0);
		return;
	}
	ImproveAnyEffect(item.effects());
}

const char* RuneEffectToString(CharacterItemEffect effect) {
	using enum CharacterItemEffect;
	switch (effect) {
	case FlatAttack: return "Attack";
	case AttackPercentage: return "Attack%";
	case FlatDefense: return "Defense";
	case DefensePercentage: return "Defense%";
	case FlatHealth: return "Health";
	case HealthPercentage: return "Health%";
	case FlatCriticalChance: return "Crit%";
	case FlatCriticalDamage: return "CritDmg";
	case FlatResistance: return "Resistance";
	case FlatAccuracy: return "Accuracy";
	case FlatSpeed: return "Cooldown%";
	default: return "";
	}
}

} // namespace critters
