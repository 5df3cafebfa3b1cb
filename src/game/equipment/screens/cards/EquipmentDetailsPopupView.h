#pragma once

#include "game/ui/popups/DetailsPopupView.h"

namespace velmora {
class Label;
}

namespace critters {

class EquipmentBalanceManager;
class EquipmentCard;
class EquipmentHandler;
class ICharacterItemEffectInstance;
class RarityTag;

// A line with one secondary effect, or a lock.
class SubStatView final : public Component {
public:
	// Shows the lock when the effect is null or not unlocked.
	void Show(
		const ICharacterItemEffectInstance* effect, std::int32_t itemRank, const EquipmentBalanceManager& balance);

	void List(Members& m) override;

private:
	Ref<Object> activeRoot;
	Ref<Object> disabledRoot;
	Ref<Label> statLabel;
	Ref<Label> statValueLabel;
};

// Shows the details of a piece of equipment: its card, its effects and the bonus of its set.
class EquipmentDetailsPopupView final : public DetailsPopupView {
public:
	void Setup(const std::shared_ptr<EquipmentHandler>& equipmentHandler, const EquipmentBalanceManager& balance);

	void List(Members& m) override;

private:
	Ref<EquipmentCard> equipmentCard;
	Ref<Label> equipmentTypeLabel;
	Ref<RarityTag> rarityPill;
	Ref<Label> equipmentMainStatLabel;
	Ref<Label> setEffectLabel;
	std::vector<Ref<SubStatView>> subStatViews;
};

} // namespace critters
