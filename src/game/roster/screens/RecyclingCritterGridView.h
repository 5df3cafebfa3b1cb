#pragma once

#include "engine/scene/TemplateRef.h"
#include "engine/ui/RecyclingGrid.h"

// A recycling grid for critters and consumables, with the templates of their cells.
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
