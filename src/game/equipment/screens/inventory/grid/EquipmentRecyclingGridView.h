#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/ui/RecyclingGrid.h"

namespace critters {

// A recycling grid of equipment, with the templates of its cards and headers, and a background that can take a set's
// colour.
class EquipmentRecyclingGridView final : public RecyclingGrid {
public:
	TemplateRef equipmentCard;
	TemplateRef headerCell;

	void SetBackgroundColor(const Color& color) { backgroundImage->SetTint(color); }
	void ResetBackgroundColor() { SetBackgroundColor(defaultBackgroundColor); }

	void List(Members& m) override {
		RecyclingGrid::List(m);
		m("equipmentCard", equipmentCard)("headerCell", headerCell)("backgroundImage", backgroundImage);
	}
	void OnCreated() override {
		RecyclingGrid::OnCreated();
		defaultBackgroundColor = backgroundImage->tint();
	}

private:
	Ref<Image> backgroundImage;
	Color defaultBackgroundColor;
};

} // namespace critters
