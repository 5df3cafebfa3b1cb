#pragma once

#include "game/afk/screens/AfkPartySlotView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"

#include <map>

namespace velmora {
class ScrollView;
}

namespace critters {

class AfkEquipmentCell;
class EquipmentDetailsTooltip;
class EquipmentHandler;
class IAsyncSpriteProvider;

// What the popup of the idle rewards shows.
struct AfkRewardsSummary {
	float softRewardsPerHour = 0;
	float xpRewardsPerHour = 0;
	std::vector<AfkCritterProgress> party = {}; // by slot
	std::int64_t xpPerCharacter = 0;
	std::int64_t softRewards = 0;
	std::shared_ptr<IAsyncSpriteProvider> softCurrencySpriteProvider = {};
	std::vector<std::shared_ptr<EquipmentHandler>> equipmentRewards = {};
};

// Shows the earning rates, the party, and a grid of coins and equipment. Empty cells fill up the grid's last row.
class AfkRewardsPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> collectButton;
	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;

	// Call it once per view.
	void Setup(const AfkRewardsSummary& summary);
	void SetHeaderLocalization(const LocalizedString& header, int count, int maxCount);
	// Removes the piece's cell and appends an empty one, so that the grid keeps its size.
	void RemoveEquipment(const EquipmentHandler& equipment);

	IEventBinder<Ref<AfkEquipmentCell>>& onEquipmentCellPressed() { return equipmentCellPressed; }
	IEventBinder<Vector2>& onScroll();

	void List(Members& m) override;

private:
	Ref<Label> softRewardsPerHour;
	Ref<Label> xpRewardsPerHour;
	Ref<Label> setCountLabel;
	Ref<ScrollView> scrollView;
	Ref<Object> scrollContainer;
	TemplateRef emptyCellTemplate;
	TemplateRef currencyCellTemplate;
	TemplateRef equipmentCellTemplate;
	std::vector<Ref<AfkPartySlotView>> partySlots;
	std::map<std::string, Ref<AfkEquipmentCell>> equipmentCells; // by unique id
	BindableEvent<Ref<AfkEquipmentCell>> equipmentCellPressed{true};
};

} // namespace critters
