/*
 * Makes the quest views known to the component registry by name, and implements the factory method
 * that opens the quests popup with default presentation arguments.
 */
#include "game/quests/screens/QuestCellView.h"
#include "game/quests/screens/QuestsPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterQuestScreens() {
	ComponentTypes::Add<QuestCellView>("QuestCellView");
	ComponentTypes::Add<QuestsPopupView>("QuestsPopupView");
}

PopupFactory::Popup PopupFactory::CreateQuests() { return Push<QuestsPopupViewController>(DefaultPresentationArgs); }

} // namespace critters
