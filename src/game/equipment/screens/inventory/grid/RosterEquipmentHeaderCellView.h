#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/RecyclingCell.h"

namespace velmora {
class Graphic;
class Label;
struct Color;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class LongPressEventTrigger;

// The header of a set in the equipment grid. A tap collapses or expands the group.
class RosterEquipmentHeaderCellView final : public Component, public RecyclingCell {
public:
	BindableEvent<> onPress;

	void SetData(std::shared_ptr<IAsyncSpriteProvider> setIconProvider, const Color& setColor, std::string_view setName,
		bool expanded);

	std::string_view GetCellTypeIdentifier() const override { return "RosterEquipmentHeaderCellView"; }
	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<AsyncImage> setIcon;
	std::vector<Ref<Graphic>> coloredItems;
	Ref<Label> setNameText;
	Ref<Object> collapsedLayout;
	Ref<Object> expandedLayout;
	Ref<LongPressEventTrigger> pressEventTrigger;
};

} // namespace critters
