#include "game/dialogue/screens/DialoguePopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterDialogueScreens() { ComponentTypes::Add<DialoguePopupView>("DialoguePopupView"); }

PopupFactory::Popup PopupFactory::CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker,
	const std::string& nameKey, const std::string& dialogueKey, const std::vector<std::string>& dialogueArguments,
	const std::string& soundAddress, bool enqueue, bool isCritter, PopupShowBehavior showBehavior) {
	return PushOrEnqueue<DialoguePopupViewController>(enqueue,
		{.showBehavior = showBehavior, .backgroundType = PopupBackgroundType::Hidden},
		DialogueLine{std::move(speaker), nameKey, dialogueKey, dialogueArguments, isCritter}, soundAddress);
}

} // namespace critters
