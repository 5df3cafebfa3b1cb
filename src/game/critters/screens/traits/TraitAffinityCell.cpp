/*
 * Fills one row of the type chart. The main trait is a single value and gets a chip with icon and
 * name, while the strong and weak sides are sets of flags that AddChips splits into one bare icon
 * chip per trait.
 */
#include "game/critters/screens/traits/TraitAffinityCell.h"

#include "velmora/engine/picture/Image.h"

namespace critters {

namespace {

std::shared_ptr<IAsyncSpriteProvider> IconOf(Traits trait, const TraitIconProviders& icons) {
	const auto entry = icons.find(trait);
	// A trait without an icon yields a null provider, which is passed on to the chip.
	return entry == icons.end() ? nullptr : entry->second;
}

} // namespace

void TraitAffinityCell::List(Members& m) {
	m("cellBg", cellBg)("mainTraitChip", mainTraitChip)("traitChipPrefab", traitChipPrefab);
	m("strongAgainstContainer", strongAgainstContainer)("weakAgainstContainer", weakAgainstContainer);
	m("baseColor", baseColor)("darkColor", darkColor);
}

void TraitAffinityCell::SetTrait(
	Traits mainTrait, Traits strongAgainst, Traits weakAgainst, const TraitIconProviders& icons) {
	mainTraitChip->SetTrait(mainTrait, TraitChip::TraitChipLayout::IconAndName, IconOf(mainTrait, icons));
	AddChips(strongAgainst, *strongAgainstContainer, icons);
	AddChips(weakAgainst, *weakAgainstContainer, icons);
}

void TraitAffinityCell::AddChips(Traits traits, Object& container, const TraitIconProviders& icons) const {
	for (const Traits trait : ValuesOf<Traits>()) {
		// Tests every enum value against the set, so the chips follow the order of the enum and
		// not that of any list. A set of two traits gives two chips, and Neutral never gets one.
		if (trait == Traits::Neutral || !HasFlag(traits, trait)) continue;
		// The template must contain a TraitChip, since the result is dereferenced unchecked.
		TraitChip& chip = *traitChipPrefab.Instantiate(&container).Find<TraitChip>();
		chip.SetTrait(trait, TraitChip::TraitChipLayout::IconOnly, IconOf(trait, icons));
	}
}

void TraitAffinityCell::SetDarkBg(bool isDark) { cellBg->SetTint(isDark ? darkColor : baseColor); }

} // namespace critters
