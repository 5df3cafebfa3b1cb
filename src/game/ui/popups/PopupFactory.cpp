/*
 * Hands popups to the popup stack and holds the factory functions that mostly forward to others.
 * Callers create a popup and pass it to Show, which needs the stack that AssignPopupStack
 * provides. The shorter overloads fill in defaults and end in the fullest one. An options popup
 * may answer itself from memory and never reach the stack.
 */
#include "game/ui/popups/PopupFactory.h"

#include "game/campaign/AreaIndex.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/popups/options/OptionsPopupViewController.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/base/Exception.h"

namespace critters {

void PopupFactory::Show(Popup popup, const PopupPresentationArgs& presentation, bool enqueue) {
	if (!popupStack_) throw InvalidOperationException("There is no popup stack before the main view is loaded");
	if (enqueue)
		popupStack_->EnqueuePopup(std::move(popup), presentation);
	else
		popupStack_->Push(std::move(popup), presentation);
}

// Only the Roster and Train tabs use selectedCritter; the others ignore it.
PopupFactory::Popup PopupFactory::CreateMenuPopup(MenuTabType menuTabType, Critter selectedCritter) {
	switch (menuTabType) {
	case MenuTabType::Shop: return CreateStorePopup(MenuPresentation, TargetSection::Undefined);
	case MenuTabType::Dex: return CreateDexMenuPopup();
	case MenuTabType::Map: return CreateCampaignMapPopup();
	case MenuTabType::Breed: return CreateBreedingPopup();
	case MenuTabType::Roster: return CreateRosterPopup(std::move(selectedCritter));
	case MenuTabType::Train: return CreateTrainPopup(std::move(selectedCritter));
	case MenuTabType::Dungeon: return CreateDungeonList();
	// Catches Undefined as well as a tab that was added to the enum without a case here.
	default: throw ArgumentException("menuTabType: " + NameOf(menuTabType) + " is out of range");
	}
}

PopupFactory::Popup PopupFactory::CreateOptionsPopup(
	const OptionsSelectionSetup& setup, PopupShowBehavior showBehavior, const PopupPresentationArgs& presentation) {
	// With changes a copy, so the caller's arguments stay as they are. DefaultPresentationArgs
	// with None, for example, keeps the dark background but leaves the other popups shown.
	return CreateOptionsPopup(setup, presentation.With(showBehavior));
}

PopupFactory::Popup PopupFactory::CreateOptionsPopup(
	const OptionsSelectionSetup& setup, const PopupPresentationArgs& presentation) {
	const auto popup = Create<OptionsPopupViewController>(setup);
	// The popup must exist before memory is consulted, because it holds the setup with the key and
	// the answers. A remembered answer has already run its onAccept when this returns true.
	if (popup->ExecutedFromMemory()) {
		// Abandon marks the popup as dismissed before disposing it, so OnDismiss is skipped and
		// the setup's closeCallback does not run. Callers that rely on that callback must handle
		// the null result.
		popup->Abandon();
		return nullptr;
	}
	Show(popup, presentation);
	return popup;
}

PopupFactory::Popup PopupFactory::CreateRegionMapPopup(
	const AreaData&, std::int32_t, std::function<void(AreaIndex)>, const PopupPresentationArgs&) {
	return nullptr;
}

void PopupFactory::OpenCharacterPresenter(Critter critter, CharacterPresenterType presenterType) {
	CreateCharacterPresenterPopup(std::move(critter), presenterType,
		{.showBehavior = PopupShowBehavior::HideAll,
			.backgroundType = PopupBackgroundType::Disabled,
			.closeOnEscape = true,
			.stopRenderingGameplay = true});
}

PopupFactory::Popup PopupFactory::CreateDialoguePopup(std::shared_ptr<IAsyncSpriteProvider> speaker,
	const std::string& nameKey, const std::string& dialogueKey, const std::string& soundAddress, bool enqueue,
	bool isCritter, PopupShowBehavior showBehavior) {
	return CreateDialoguePopup(
		std::move(speaker), nameKey, dialogueKey, {}, soundAddress, enqueue, isCritter, showBehavior);
}

PopupFactory::Popup PopupFactory::CreateInteractionPromptPopup(
	Ref<IClickable> clickable, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags) {
	const ClickableGetter getter = [clickable] { return clickable; };
	return CreateInteractionPromptPopup(getter, enqueue, showBehavior, handFlags);
}

PopupFactory::Popup PopupFactory::CreateInteractionPromptPopup(
	ClickableGetter getter, bool enqueue, PopupShowBehavior showBehavior, HandFlags handFlags) {
	// A single step without handFlagsPerStep, so handFlags applies to it, and without a delay.
	return CreateInteractionPromptPopup(std::vector{std::move(getter)}, enqueue, showBehavior, handFlags);
}

} // namespace critters
