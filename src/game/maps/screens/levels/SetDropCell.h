#pragma once

#include "game/equipment/EquipmentSet.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/cells/CellContracts.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// The display data of a SetDropCell.
struct SetDropCellData {
	EquipmentSet::SetEffect setEffect{};
	std::shared_ptr<IAsyncSpriteProvider> setEffectIcon = {};
	Color setEffectColor = {};
	std::string setEffectDescription = {};
	std::int32_t setPieces = 0;
	std::int32_t maxSetPieces = 0;
};

// The icon of an equipment set. It shows a warning if the inventory has little room left for items of this set, and an
// error if it is full.
class SetDropCell final : public Component, public IDataSetup<SetDropCellData>, public IPressHandler<SetDropCell> {
public:
	void Setup(const SetDropCellData& cellData) override;
	const SetDropCellData& data() const { return data_; }
	IEventBinder<Ref<SetDropCell>>& onPress() override { return pressed; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<AsyncImage> icon;
	Ref<AsyncImage> iconShadow;
	Ref<Image> background;
	Ref<Object> warningIcon;
	Ref<Object> errorIcon;
	Ref<UiButton> button;
	SetDropCellData data_;
	BindableEvent<Ref<SetDropCell>> pressed{true};
};

} // namespace critters
