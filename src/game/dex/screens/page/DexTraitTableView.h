#pragma once

#include "game/critters/Traits.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

#include <map>

namespace critters {

class IAffinityProvider;
class IconCacheProvider;
class TraitAffinityCell;

// A table with a row for each trait of a species, which lists the traits it is strong and weak against.
class DexTraitTableView final : public Component {
public:
	void Setup(Traits traits, const IAffinityProvider& affinities, IconCacheProvider& icons);
	// Shows question marks instead of the rows.
	void SetupAsUnknown();
	void ToggleView(bool active);

	void List(Members& m) override;

private:
	void HideCells();

	TemplateRef traitAffinityCellTemplate;
	Ref<Object> traitAffinityHolder;
	std::vector<Ref<Object>> unknownTraits;
	std::map<Traits, Ref<TraitAffinityCell>> traitAffinityCells;
};

} // namespace critters
