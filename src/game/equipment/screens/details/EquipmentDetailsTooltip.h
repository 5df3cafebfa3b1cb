#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

class AsyncImage;
class EquipmentBalanceManager;
class EquipmentCard;
class EquipmentHandler;
class IClickable;
class RarityTag;
class SubStatView;

// The buttons of an equipment tooltip, as flags.
ENUM(EquipmentTooltipOptions, None, Upgrade = 1, Sell = 2, Equip = 4, Remove = 8, Manage = 16);
ENUM_FLAGS(EquipmentTooltipOptions);

// A tooltip with the details of a piece of equipment and up to five actions. The host selects the buttons and handles
// their events; the tooltip changes nothing itself. The default template is a bubble that points at the card.
// "EquipmentDetailsBanner" is a banner with a fixed position.
class EquipmentDetailsTooltip final : public BaseTooltip {
public:
	using Options = EquipmentTooltipOptions;
	using Equipment = std::shared_ptr<EquipmentHandler>;

	// Raised with the item that is shown; null for an empty slot.
	BindableEvent<Equipment> onUpgradePressed{true};
	BindableEvent<Equipment> onSellPressed{true};
	BindableEvent<Equipment> onEquipPressed{true};
	BindableEvent<Equipment> onRemovePressed{true};
	BindableEvent<Equipment> onManagePressed{true};

	void WithOptions(Options options);
	void SetLockedOptions(Options options);

	// Without an item, it shows the short layout of an empty slot.
	void Present(Vector2 position, Equipment item, const EquipmentBalanceManager& balance, std::int64_t sellPrice);
	// Shows the item of a card, and points at that card.
	void PresentFor(const EquipmentCard& card, const EquipmentBalanceManager& balance, std::int64_t sellPrice);
	// Updates the tooltip after its item has changed.
	void SyncEquipment(const EquipmentBalanceManager& balance, std::int64_t sellPrice);
	// The item that was presented last, even while the tooltip is hidden.
	const Equipment& equipment() const { return equipment_; }

	Ref<IClickable> GetUpgradeButton() const;
	Ref<IClickable> GetEquipButton() const;

	void List(Members& m) override;
	void OnCreated() override;

private:
	struct Action;
	std::vector<Action> actions();
	void ShowItem(const EquipmentBalanceManager& balance, std::int64_t sellPrice);
	void RefreshButtons();

	Ref<EquipmentCard> equipmentCard;
	Ref<RarityTag> rarityLabel;
	Ref<Label> equipmentMainEffectNameLabel;
	Ref<Label> equipmentMainEffectValueLabel;
	Ref<Label> bonusEffectLabel;
	Ref<AsyncImage> bonusEffectIcon;
	Ref<Label> sellPriceLabel;
	std::vector<Ref<SubStatView>> subEffects;
	Ref<UiButton> upgradeButton;
	Ref<UiButton> sellButton;
	Ref<UiButton> equipButton;
	Ref<UiButton> removeButton;
	Ref<UiButton> manageButton;
	Ref<Object> buttons;
	std::vector<Ref<Object>> nullLayoutActiveObjects;
	std::vector<Ref<Object>> nullLayoutInactiveObjects;
	float parentNotNullWidth = 0;
	float parentNullWidth = 0;

	Equipment equipment_;
	Options lockedOptions = Options::None;
};

} // namespace critters
