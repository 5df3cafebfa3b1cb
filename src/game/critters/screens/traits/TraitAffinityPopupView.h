#pragma once

#include "game/critters/AffinitySystemRepository.h"
#include "game/critters/screens/traits/TraitAffinityCell.h"
#include "game/ui/popups/DetailsPopupView.h"

namespace critters {

// The type chart: which trait is strong or weak against which.
class TraitAffinityPopupView final : public DetailsPopupView {
public:
	using AffinityMap = OrderedMap<Traits, std::shared_ptr<AffinitySystemData>>;

	// Adds a row for each trait that has an icon. Throws ArgumentException if one is missing in the map.
	void Setup(const AffinityMap& traitInfoMap, const TraitIconProviders& icons) {
		bool isDark = false;
		for (const auto& [trait, icon] : icons) {
			const AffinitySystemData& affinity = *traitInfoMap.At(trait);
			auto& row = *traitAffinityCellPrefab.Instantiate(traitAffinityList.get()).Find<TraitAffinityCell>();
			row.SetTrait(trait, affinity.strongAgainst, affinity.weakAgainst, icons);
			row.SetDarkBg(std::exchange(isDark, !isDark));
		}
	}

	void List(Members& m) override {
		DetailsPopupView::List(m);
		m("traitAffinityCellPrefab", traitAffinityCellPrefab)("traitAffinityList", traitAffinityList);
	}

private:
	TemplateRef traitAffinityCellPrefab;
	Ref<Object> traitAffinityList;
};

} // namespace critters
