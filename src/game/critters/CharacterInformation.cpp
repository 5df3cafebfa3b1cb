/*
 * Derives the ancestors and the localized description of a species, and lists its data fields by
 * name. The ancestor list is not among the listed fields, so BakeAncestorsIds must run once the id
 * is set, and again if it changes.
 */
#include "game/critters/CharacterInformation.h"

#include "velmora/base/records/Members.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// The id axolotl_camel gives axolotl and camel, and rat gives only rat.
void CharacterInformation::BakeAncestorsIds() { ancestorsIds = Split(id, "_"); }

std::string CharacterInformation::LocalizedDescriptionString() const {
	return Localizer::Localize(Description()).text();
}

void CharacterInformation::List(Members& m) {
	m("Id", id)("Name", name)("Rarity", rarity)("Range", range)("Traits", traits)("Role", role);
	m("Hp", hp)("Attack", attack)("Defense", defense)("Speed", speed)("Accuracy", accuracy)("Resistance", resistance);
	m("CriticalChance", criticalChance)("CriticalDamage", criticalDamage)("LifeSteal", lifeSteal);
	m("CounterAttack", counterAttack)("HealBonus", healBonus)("Destruction", destruction)("Fury", fury)("Size", size);
	m("SpeciesPassiveId", speciesPassiveId)("BaseSkillPool", baseSkillPool)("SecondSkillPool", secondSkillPool);
	m("ThirdSkillPool", thirdSkillPool)("BabySprite", babySprite)("AdultSprite", adultSprite)("DexNumber", dexNumber);
	m("LocalizedDescription", localizedDescription);
}

} // namespace critters
