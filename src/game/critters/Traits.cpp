/*
 * Holds one table with the sprite, text key and color of each single trait, and answers the
 * lookups from it. The lookups go through Find and fall back to an empty result or white.
 * SingleTraits walks the same table to split a mask, so the order of the rows decides the order of
 * icons and names.
 */
#include "game/critters/Traits.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace {

// The sprite is a name within the Items atlas, and nameKey is what Localizer receives.
struct TraitFacts {
	Traits trait;
	const char* sprite;
	const char* nameKey;
	Color color;
};

using enum Traits;

// The order in which traits are shown to players.
constexpr TraitFacts AllTraits[] = {
	{Neutral, "glyph_skill_neutral", "neutral_trait_name", Color::White},
	{Fire, "trait-fire", "fire_trait_name", {1, 0.77f, 0.22f}},
	{Grass, "trait-grass", "grass_trait_name", {0.78f, 1, 0.35f}},
	{Electric, "trait-electric", "electric_trait_name", {1, 0.92f, 0.37f}},
	{Water, "trait-water", "water_trait_name", {0.71f, 0.96f, 1}},
	{Rock, "trait-rock", "rock_trait_name", {0.88f, 0.83f, 0.77f}},
	{Light, "trait-light", "light_trait_name", {1, 1, 0.74f}},
	{Dark, "trait-dark", "dark_trait_name", {0.81f, 0.66f, 1}},
	{Brute, "trait-brute", "brute_trait_name", {0.84f, 0.66f, 0.65f}},
	{Spike, "trait-spike", "spike_trait_name", {0.89f, 0.87f, 0.33f}},
	{Air, "trait-air", "air_trait_name", {0.87f, 0.91f, 0.96f}},
};

// Compares whole values, not flags: Fire | Water is 9, which equals no row, so a combined mask
// yields null.
const TraitFacts* Find(Traits trait) {
	const auto* found = std::ranges::find(AllTraits, trait, &TraitFacts::trait);
	return found == std::end(AllTraits) ? nullptr : found;
}

} // namespace

std::optional<AtlasSprite> GetSpriteAddress(Traits trait) {
	const TraitFacts* facts = Find(trait);
	return facts ? std::optional(AtlasSprite(Atlases::Items, facts->sprite)) : std::nullopt;
}

std::string ToLocalizationKey(Traits trait) {
	const TraitFacts* facts = Find(trait);
	return facts ? facts->nameKey : "";
}

std::string LocalizedTraitName(Traits trait) {
	const TraitFacts* facts = Find(trait);
	return facts ? Localizer::Localize(facts->nameKey).text() : "";
}

Color GetColor(Traits trait) {
	const TraitFacts* facts = Find(trait);
	return facts ? facts->color : Color::White;
}

std::vector<Traits> SingleTraits(Traits traits) {
	// Neutral is 0 and has no bit to test, so it is answered before the loop and left out within
	// it.
	if (traits == Neutral) return {Neutral};
	std::vector<Traits> singles;
	// Bits without a row are dropped, so All yields the ten named traits. A mask of 9 yields Fire,
	// then Water.
	for (const TraitFacts& facts : AllTraits) {
		if (facts.trait != Neutral && HasFlag(traits, facts.trait)) singles.push_back(facts.trait);
	}
	return singles;
}

// Goes through SingleTraits first because LocalizedTraitName has no text for a combined mask.
std::string Localized(Traits traits) {
	std::vector<std::string> names;
	for (const Traits trait : SingleTraits(traits)) {
		names.push_back(LocalizedTraitName(trait));
	}
	return Join(names, "\n");
}

} // namespace critters
