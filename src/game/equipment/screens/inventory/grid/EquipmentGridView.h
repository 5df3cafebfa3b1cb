#pragma once

#include "game/ui/lists/VirtualVerticalGridScrollWithHeaders.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// A virtual grid with headers, and the templates of its headers and cards.
class EquipmentGridView final : public Component {
public:
	Ref<VirtualVerticalGridScrollWithHeaders> virtualGrid;
	TemplateRef headerPrefab;
	TemplateRef cellPrefab;

	void List(Members& m) override {
		m("virtualGrid", virtualGrid)("headerPrefab", headerPrefab)("cellPrefab", cellPrefab);
	}
};

} // namespace critters
