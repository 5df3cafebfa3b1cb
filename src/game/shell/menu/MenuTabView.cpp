/*
 * Switches the own draw order of the close layouts for all tab buttons.
 */
#include "game/shell/menu/MenuTabView.h"

#include "velmora/engine/picture/Canvas.h"

namespace critters {

void MenuTabView::SetOpenTabRaised(bool raised) {
	for (const auto& [tab, button] : buttonMap()) button->closeLayout->Find<Canvas>()->SetHasOwnOrder(raised);
}

} // namespace critters
