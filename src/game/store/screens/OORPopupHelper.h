#pragma once

#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/wallet/ItemType.h"

namespace critters {

// Tells the player that they are out of a resource (OOR), and offers to open the store.
namespace OORPopupHelper {

inline void Show(PopupFactory& popupFactory, ItemType itemType, PopupShowBehavior behavior) {
	popupFactory.CreateOutOfResources(itemType, PopupFactory::DefaultPresentationArgs.With(behavior));
}

} // namespace OORPopupHelper

} // namespace critters
