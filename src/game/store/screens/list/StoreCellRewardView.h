#pragma once

#include "game/store/screens/list/ProductPresentationArgs.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The card of one reward in a cell of the list store: a critter, equipment or an item, with its stars and amount.
class StoreCellRewardView final : public Component {
public:
	// Without the frame, the card fills the whole cell.
	void LayoutCell(const RewardPresentationArgs& args, bool showFrame);

	void List(Members& m) override;

private:
	void ShowStars(int stars);

	Ref<Image> frame;
	Ref<Image> cardImage;
	Ref<AsyncImage> equipmentIcon;
	Ref<Image> runeBackground;
	Ref<AsyncImage> critterIcon;
	Ref<AsyncImage> itemIcon;
	Ref<Object> rankPanel;
	std::vector<Ref<Object>> rankIcons;
	Ref<Image> identifier;
	Ref<AsyncImage> identifierIcon;
	Ref<Label> amountLabel;
	Ref<Object> amountHolder;
};

} // namespace critters
