/*
 * Connects the screens for critters, equipment and items with the engine and with the code that
 * opens them. The first function enters the view components in ComponentTypes under their names.
 * The others are members of ViewControllerFactory and PopupFactory, defined here where the
 * concrete controllers are included. Cards and tabs are built through Create, while popups go
 * through Push, which takes the presentation first and then the arguments for the controller. The
 * info tabs and the content of a single tab are created separately, from the same menu bar and
 * selection.
 */
#include "game/battle/screens/feedback/SkillUsedTip.h"
#include "game/critters/screens/cards/AdvancedCharacterCardView.h"
#include "game/critters/screens/cards/BreedCharacterCardOverlay.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"
#include "game/critters/screens/cards/CritterSelectionButton.h"
#include "game/critters/screens/cards/PartyCharacterCardViewController.h"
#include "game/critters/screens/details/CharacterDetailsPopupViewController.h"
#include "game/critters/screens/details/TotalStatRowView.h"
#include "game/critters/screens/details/TotalStatsPopupViewController.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/critters/screens/information/CritterSymbols.h"
#include "game/critters/screens/information/InfoTabButton.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/critters/screens/information/RarityTag.h"
#include "game/critters/screens/presenter/CharacterPresenterViewController.h"
#include "game/critters/screens/traits/TraitAffinityPopupViewController.h"
#include "game/equipment/screens/cards/EquipmentCardViewController.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupViewController.h"
#include "game/equipment/screens/cards/EquipmentSetTooltip.h"
#include "game/equipment/screens/tab/CharacterEquipmentViewController.h"
#include "game/equipment/screens/tab/SimpleCharacterEquipmentViewController.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/screens/ItemCardViewController.h"
#include "game/wallet/screens/ItemDetailsPopupViewController.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// Registers the views for critters, equipment and items, and defines the factory functions for their controllers.
void RegisterCritterScreens() {
	// The names are written by hand and not derived from the types, so renaming a class doesn't
	// change the name it is registered under. Whoever changes a string must change the places that
	// refer to it as well.
	ComponentTypes::Add<CharacterCardView>("CharacterCardView");
	ComponentTypes::Add<AdvancedCharacterCardView>("AdvancedCharacterCardView");
	ComponentTypes::Add<BreedCharacterCardOverlay>("BreedCharacterCardOverlay");
	ComponentTypes::Add<PartyCharacterCard>("PartyCharacterCard");
	ComponentTypes::Add<SkillUsedTip>("SkillUsedTip");
	ComponentTypes::Add<CritterSelectionButton>("CritterSelectionButton");
	ComponentTypes::Add<EquipmentCard>("EquipmentCard");
	ComponentTypes::Add<EquipmentSetTooltip>("EquipmentSetTooltip");

	ComponentTypes::Add<CharacterInformationView>("CharacterInformationView");
	ComponentTypes::Add<CharacterInfoTabsView>("CharacterInfoTabsView");
	ComponentTypes::Add<InfoTabButton>("InfoTabButton");
	ComponentTypes::Add<CritterSymbols>("CritterSymbols");
	ComponentTypes::Add<RankStars>("RankStars");
	ComponentTypes::Add<RarityTag>("RarityTag");
	ComponentTypes::Add<TraitIconRow>("TraitIconRow");

	ComponentTypes::Add<CharacterDetailsPopupView>("CharacterDetailsPopupView");
	ComponentTypes::Add<EquipmentDetailsPopupView>("EquipmentDetailsPopupView");
	ComponentTypes::Add<SubStatView>("SubStatView");
	ComponentTypes::Add<ItemDetailsPopupView>("ItemDetailsPopupView");
	ComponentTypes::Add<TotalStatsPopupView>("TotalStatsPopupView");
	ComponentTypes::Add<TotalStatRowView>("TotalStatRowView");
	ComponentTypes::Add<TraitAffinityPopupView>("TraitAffinityPopupView");
	ComponentTypes::Add<TraitAffinityCell>("TraitAffinityCell");
	ComponentTypes::Add<TraitChip>("TraitChip");
	ComponentTypes::Add<CharacterPresenterView>("CharacterPresenterView");
}

// The controller is built around a view that the caller supplies, unlike the equipment and item
// cards below, which take none.
std::shared_ptr<CharacterCardViewController> ViewControllerFactory::CreateCharacterCard(Ref<CharacterCardView> view) {
	return Create<CharacterCardViewController>(view);
}

std::shared_ptr<PartyCharacterCardViewController> ViewControllerFactory::CreatePartyCharacterCard(
	Ref<PartyCharacterCard> view) {
	// A party card contains a normal card. The inner controller is created first, from the view's
	// baseCard, and handed to the outer one, so the view must be set when this is called.
	return Create<PartyCharacterCardViewController>(view, CreateCharacterCard(view->baseCard));
}

std::shared_ptr<EquipmentCardViewController> ViewControllerFactory::CreateEquipmentCard() {
	return Create<EquipmentCardViewController>();
}

std::shared_ptr<ItemCardViewController> ViewControllerFactory::CreateItemCard() {
	return Create<ItemCardViewController>();
}

PopupFactory::Popup PopupFactory::CreateCharacterDetails(std::shared_ptr<ICharacterInstance> critter) {
	// The critter is moved on to the controller, as this function has no further use for its own
	// pointer.
	return Push<CharacterDetailsPopupViewController>(DetailPresentation, std::move(critter));
}

PopupFactory::Popup PopupFactory::CreateEquipmentDetails(Equipment equipment) {
	return Push<EquipmentDetailsPopupViewController>(DetailPresentation, std::move(equipment));
}

PopupFactory::Popup PopupFactory::CreateItemDetails(ItemType itemType, std::int64_t amount) {
	// Type and amount are passed separately; the popup gets the amount from the caller and doesn't
	// have it looked up here.
	return Push<ItemDetailsPopupViewController>(DetailPresentation, itemType, amount);
}

PopupFactory::Popup PopupFactory::CreateTotalStatsPopup(Critter critter) {
	return Push<TotalStatsPopupViewController>(DetailPresentation, std::move(critter));
}

PopupFactory::Popup PopupFactory::CreateTraitAffinityPopup() {
	// It takes no critter and uses the default presentation, whereas the detail popups above share
	// DetailPresentation.
	return Push<TraitAffinityPopupViewController>(DefaultPresentationArgs);
}

// The only popup here whose caller chooses the presentation. Note that the parameters change
// places: Push wants the presentation first, and the controller gets the critter before the
// presenter type.
PopupFactory::Popup PopupFactory::CreateCharacterPresenterPopup(
	Critter critter, CharacterPresenterType presenterType, const PopupPresentationArgs& presentation) {
	return Push<CharacterPresenterViewController>(presentation, std::move(critter), presenterType);
}

std::shared_ptr<CharacterInfoTabsViewController> ViewControllerFactory::CreateCharacterInfoTabs(
	MenuBar menuBar, Selection selection) {
	// Both arguments were taken by value, so they can be moved into the controller.
	return Create<CharacterInfoTabsViewController>(std::move(menuBar), std::move(selection));
}

// Creates the controller for the content of one tab. The cases need different arguments, and a new
// tab type needs a case of its own here, since there is no fallback content.
ViewControllerFactory::Controller ViewControllerFactory::CreateCharacterInfoTab(
	MenuBar menuBar, Selection selection, CharacterInfoTabType tab) {
	switch (tab) {
	case CharacterInfoTabType::Skills:
		// The skills function takes the selection before the menu bar, the reverse of this
		// function's own order.
		return CreateCharacterSkills(selection, menuBar, nullptr, CharacterSkillsViewType::Default);
	case CharacterInfoTabType::Equipment:
		// The full equipment tab gets the gameplay rewarder and no menu bar; the simple one below
		// gets the menu bar and no rewarder.
		return Create<CharacterEquipmentViewController>(selection, gameplayRewarder());
	case CharacterInfoTabType::SimpleEquipment:
		return Create<SimpleCharacterEquipmentViewController>(menuBar, selection);
	// Throwing makes a forgotten case show up at once, with the tab's name in the message, instead
	// of as an empty tab.
	default: throw ArgumentException("tab: " + NameOf(tab) + " is out of range");
	}
}

} // namespace critters
