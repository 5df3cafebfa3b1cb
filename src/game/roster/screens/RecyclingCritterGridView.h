#pragma once

#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/ui/RecyclingGrid.h"

namespace critters {

// A recycling grid of critters and consumables, with the templates of its cells.
class RecyclingCritterGridView final : public Component {
public:
	Ref<RecyclingGrid> recyclingGrid;
	TemplateRef characterCardView;
	TemplateRef advancedImageCell;

	void List(Members& m) override {
		m("recyclingGrid", recyclingGrid)("characterCardView", characterCardView);
		m("advancedImageCell", advancedImageCell);
	}
};

} // namespace critters
