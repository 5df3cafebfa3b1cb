#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <memory>
#include <vector>

namespace critters {

enum class ItemType : std::uint8_t;
class AdvancedImageCell;
class CharacterCardView;
class IconCacheProvider;
class NewCharacterHandler;
class UiButton;
struct AdvancedImageCellData;

// A slot for one offering. It is available or locked, and contains a critter, a consumable or nothing.
class UpgradeSlot final : public Component {
public:
	Ref<UiButton> slotButton;

	bool available() const { return available_; }
	void SetAvailability(bool isAvailable);
	void ShowCritter(std::shared_ptr<NewCharacterHandler> critter);
	void ShowConsumable(const AdvancedImageCellData& consumable);
	void Clean();

	void List(Members& m) override;

private:
	Ref<Object> availableSlotLayout;
	Ref<Object> lockedSlotLayout;
	Ref<CharacterCardView> characterCardView;
	Ref<AdvancedImageCell> itemCellView;
	bool available_ = true;
};

// The slots that the three tabs of the training popup share.
class UpgradeSlots final : public Component {
public:
	std::vector<Ref<UpgradeSlot>> slots;

	// Makes this many slots available and locks the others.
	void OpenFirst(std::size_t count);
	void Clean();

	void List(Members& m) override { m("slots", slots); }
};

// The data with which the slots and the grid show a consumable.
AdvancedImageCellData ConsumableCellData(ItemType consumable, IconCacheProvider& icons);

} // namespace critters
