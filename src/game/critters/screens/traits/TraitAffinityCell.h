#pragma once

#include "game/critters/screens/traits/TraitChip.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// One row of the type chart: a trait, and the traits it is strong and weak against.
class TraitAffinityCell final : public Component {
public:
	// Call once; every call adds icons.
	void SetTrait(Traits mainTrait, Traits strongAgainst, Traits weakAgainst, const TraitIconProviders& icons);
	void SetDarkBg(bool isDark);

	void List(Members& m) override;

private:
	void AddChips(Traits traits, Object& container, const TraitIconProviders& icons) const;

	Ref<Image> cellBg;
	Ref<TraitChip> mainTraitChip;
	TemplateRef traitChipPrefab;
	Ref<Object> strongAgainstContainer;
	Ref<Object> weakAgainstContainer;
	Color baseColor{0.71f, 0.6f, 0.49f};
	Color darkColor{0.61f, 0.52f, 0.43f};
};

} // namespace critters
