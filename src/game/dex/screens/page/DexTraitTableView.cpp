/*
 * Shows one row for each trait of a species, or the placeholders for an unknown one. Rows are
 * created when a trait first appears and kept by trait, so later calls only show, reorder and
 * recolour them.
 */
#include "game/dex/screens/page/DexTraitTableView.h"

#include "game/critters/AffinitySystemManager.h"
#include "game/critters/screens/traits/TraitAffinityCell.h"
#include "game/critters/screens/traits/TraitAffinityPopupViewController.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/Visibility.h"

namespace critters {

void DexTraitTableView::List(Members& m) {
	m("traitAffinityCellTemplate", traitAffinityCellTemplate)("traitAffinityHolder", traitAffinityHolder);
	m("unknownTraits", unknownTraits);
}

void DexTraitTableView::Setup(Traits traits, const IAffinityProvider& affinities, IconCacheProvider& icons) {
	HideCells();
	SwitchMany(unknownTraits, false);
	bool isDark = false;
	for (const Traits trait : ValuesOf<Traits>()) {
		// Neutral and All are not traits with a row of their own. A species with two trait flags
		// gets two rows.
		if (trait == Traits::Neutral || trait == Traits::All || (traits & trait) != trait) continue;
		// The lookup adds an empty entry for a new trait, which is filled right below.
		Ref<TraitAffinityCell>& cell = traitAffinityCells[trait];
		if (!cell) {
			const AffinitySystemData& affinity = *affinities.GetAffinityMap().At(trait);
			cell = traitAffinityCellTemplate.Instantiate(traitAffinityHolder.get()).Find<TraitAffinityCell>();
			cell->SetTrait(trait, affinity.strongAgainst, affinity.weakAgainst, LoadTraitIcons(icons));
		}
		cell->object().SetActive(true);
		// Puts reused and new rows in the order of this loop, which the alternating backgrounds
		// depend on: light, dark, light.
		cell->object().SetLast();
		cell->SetDarkBg(std::exchange(isDark, !isDark));
	}
	// A neutral species has no rows, so the whole table disappears.
	ToggleView(traits != Traits::Neutral);
}

void DexTraitTableView::SetupAsUnknown() {
	HideCells();
	SwitchMany(unknownTraits, true);
	ToggleView(true);
}

void DexTraitTableView::ToggleView(bool active) { object().SetActive(active); }

void DexTraitTableView::HideCells() {
	for (const auto& [trait, cell] : traitAffinityCells) cell->object().SetActive(false);
}

} // namespace critters
