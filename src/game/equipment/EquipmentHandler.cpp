/*
 * Ties one saved item to its set and to the providers of its two icons. The first constructor
 * creates the icon handlers itself and registers them in ownIcons, while the second only shares
 * providers it was given, so Dispose leaves those alone.
 */
#include "game/equipment/EquipmentHandler.h"

#include "game/icons/SpriteAddressableHandler.h"

namespace critters {

EquipmentHandler::EquipmentHandler(std::shared_ptr<ICharacterEquipmentInstance> equipmentInstance,
	const AtlasSprite& iconAddress, const AtlasSprite& setIconAddress, const EquipmentSet* set)
	: equipmentInstance_(std::move(equipmentInstance)), set_(set) {
	auto icon = Make<SpriteAddressableHandler>(iconAddress);
	auto setIcon = Make<SpriteAddressableHandler>(setIconAddress);
	// Has to come before the moves below, which leave both local pointers null.
	ownIcons.Add({icon, setIcon});
	iconProvider_ = std::move(icon);
	setIconProvider_ = std::move(setIcon);
}

EquipmentHandler::EquipmentHandler(std::shared_ptr<ICharacterEquipmentInstance> equipmentInstance,
	std::shared_ptr<IAsyncSpriteProvider> iconProvider, std::shared_ptr<IAsyncSpriteProvider> setIconProvider,
	const EquipmentSet* set)
	: equipmentInstance_(std::move(equipmentInstance)),
	  set_(set),
	  iconProvider_(std::move(iconProvider)),
	  setIconProvider_(std::move(setIconProvider)) {}

void EquipmentHandler::Dispose() {
	ownIcons.Dispose();
	update.Dispose();
}

} // namespace critters
