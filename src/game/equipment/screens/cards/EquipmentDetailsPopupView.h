#pragma once

#include "game/ui/popups/DetailsPopupView.h"

class EquipmentBalanceManager;
class EquipmentCard;
class EquipmentHandler;
class ICharacterItemEffectInstance;
class Label;
class RarityTag;

// The line of one secondary effect, or a lock in its place.
class SubStatView final : public Component {
public:
	// Null, like an effect that is not unlocked, shows the lock.
	void Show(
		const ICharacterItemEffectInstance* effect, std::int32_t itemRank, const EquipmentBalanceManager& balance);

	void List(Members& m) override;

private:
	Ref<Object> activeRoot;
	Ref<Object> disabledRoot;
	Ref<Label> statLabel;
	Ref<Label> statValueLabel;
};

// Everything about one piece of equipment: its card, its effects and the bonus of its set.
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
