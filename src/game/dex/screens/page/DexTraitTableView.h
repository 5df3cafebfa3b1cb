#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/TemplateRef.h"
#include "game/critters/Traits.h"

#include <map>

class IAffinityProvider;
class IconCacheProvider;
class TraitAffinityCell;

// For each trait of a species, a row that says what it beats and what it loses to.
class DexTraitTableView final : public Component {
public:
	void Setup(Traits traits, const IAffinityProvider& affinities, IconCacheProvider& icons);
	// Question marks in place of the rows.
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
