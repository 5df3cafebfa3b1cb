/*
 * Runs the breeding popup from loading to the baby's presentation. The grid handler holds the
 * selected parents, and its change events lead to SetupCharacter, which fills one side's panel and
 * refreshes the egg, the hatch button and the cost. A click on that button has to pass the checks
 * for roster space and currency before Hatch sends the request; ExecuteBreedAsync then plays the
 * animation and closes the popup. Once the hatching flag is set, clicks on the button and on the
 * parent cards do nothing.
 */
#include "game/breeding/screens/BreedingViewController.h"

#include "game/breeding/BreedingService.h"
#include "game/breeding/screens/BreedingParentView.h"
#include "game/breeding/screens/Egg.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/IncreaseRosterButtonViewController.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/InputBlock.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

// Goes to the loading overlay's operation only. Breed receives the dispose token and no time
// limit.
constexpr double RequestTimeoutSeconds = 5;

// The nest stays until the baby's popup covers it. Otherwise the battle would be seen in between.
constexpr PopupPresentationArgs BabyPresentation{.showBehavior = PopupShowBehavior::None,
	.backgroundType = PopupBackgroundType::Disabled,
	.closeOnEscape = true,
	.stopRenderingGameplay = true};

} // namespace

Task<> BreedingViewController::OnLoadComplete(CancellationToken cancellation) {
	using Self = BreedingViewController;
	gridHandler = Own(std::make_shared<BreedingGridHandler>(
		view->characterGridView, viewControllerFactory, resolver.Reference<IRosterReader>(), orderingMode));
	gridHandler->Initialize();
	const auto& counter = view->increaseRosterButtonView;
	LoadChild(viewControllerFactory.CreateIncreaseRosterButton(counter), counter->object().parent(), cancellation)
		.Forget();
	disposables.Add({gridHandler->onParentChanged().Bind(this, &Self::SetupCharacter),
		gridHandler->onSelectionError().Bind(this, &Self::OnSelectionError),
		view->changeFilterButton->clicked().Bind(this, &Self::ChangeCritterOrdering),
		view->hatchButton->clicked().Bind(this, &Self::OnHatchButtonClicked),
		view->characterGridView->onLoadCompleted().Bind(this, [this] { gridLoadComplete.Trigger(); })});
	view->SetFilter(orderingMode);
	// The handler was initialized before its events were bound, so BindSide also draws the current
	// state of each side through SetupCharacter.
	for (std::size_t side = 0; side < skillButtons.size(); ++side) BindSide(side);
	co_return;
}

Token BreedingViewController::OnGridLoadComplete(std::function<void()> handler) {
	// Before the load, the handler waits for the event. Afterwards it runs before this method
	// returns, so the caller does not have its token yet.
	if (!view || !view->characterGridView->loaded()) return gridLoadComplete.Bind(std::move(handler));
	handler();
	return std::make_shared<BindToken>();
}

BreedingParentView& BreedingViewController::SideView(std::size_t side) const {
	return side == 0 ? *view->left : *view->right;
}

void BreedingViewController::BindSide(std::size_t side) {
	BreedingParentView& panel = SideView(side);
	skillButtons[side] = Own(
		viewControllerFactory.Create<CharacterSkillButtonGridViewController>(panel.skillButtonGridView));
	disposables.Add(panel.selectedCharacterCardView->onClick().Bind(this, [this, side] {
		// Hatch disposes the grid handler, so the cards must not reset a selection after that.
		if (!hatching) gridHandler->ResetSelection(side);
	}));
	SetupCharacter(side);
}

void BreedingViewController::SetupCharacter(std::size_t side) {
	const Critter& parent = gridHandler->parents()[side];
	BreedingParentView& panel = SideView(side);
	panel.characterContainer->SetActive(parent != nullptr);
	panel.selectedCharacterCardView->SetCharacter(parent);
	RefreshLayout();
	// An empty side needs only the cleared card and the new layout. The steps below read the
	// parent's data.
	if (!parent) return;

	skillButtons[side]->SetupSkillButtons(parent);
	std::vector<IconCacheProvider::Provider> ancestors;
	for (const std::string& id : parent->information().ancestorsIds)
		ancestors.push_back(iconCacheProvider().GetIcon(resolver.Reference<CharacterRepository>().Item(id).babySprite));
	panel.SetParentImages(ancestors);
}

void BreedingViewController::RefreshLayout() {
	// Uses the first ancestor of each selected parent, left before right. If these are A and B and
	// both have colours, the shell takes A's and the spots alternate A, B, A.
	std::vector<std::string> eggColors;
	for (const Critter& parent : gridHandler->parents()) {
		if (parent) eggColors.push_back(parent->information().ancestorsIds.front());
	}
	view->centerEgg->Paint(eggColors);

	const bool bothChosen = gridHandler->parents()[0] && gridHandler->parents()[1];
	view->selectCrittersTextParent->SetActive(!bothChosen);
	view->hatchButton->SetActive(bothChosen);
	view->SetBreedingLines(bothChosen);
	view->SetBreedingCostText("hatch_text", BreedingCost());
}

void BreedingViewController::OnSelectionError(BreedingGridHandler::SelectionError error) {
	using enum BreedingGridHandler::SelectionError;
	IToastFactory& toastFactory = Inject();
	if (error == InCooldown) toastFactory.ShowToast("tired_from_breeding_label", ToastLayer::Popup);
	if (error == SameGender) toastFactory.ShowToast("select_critter_with_different_gender", ToastLayer::Popup);
}

void BreedingViewController::ChangeCritterOrdering() {
	orderingMode = NextGridOrdering(orderingMode);
	gridHandler->UpdateSorting(orderingMode);
	view->SetFilter(orderingMode);
}

// Zero until freeBreeded() is true, then the price from Economy. The label and the balance check
// both call this, so they agree on the amount.
std::uint32_t BreedingViewController::BreedingCost() const {
	return resolver.Reference<ITutorialReader>().freeBreeded() ? resolver.Reference<Economy>().BreedCost() : 0;
}

void BreedingViewController::OnHatchButtonClicked() {
	// The flag is tested first, so a second click during a hatching does not reach the expansion
	// handler.
	if (hatching || resolver.Reference<RosterSizeExpansionHandler>().HandleRosterExpansionIfNeeded(popupFactory, 1))
		return;
	if (resolver.Reference<IBrokerReader>().Has(ItemType::SoftCurrency, BreedingCost())) return Hatch().Forget();
	OORPopupHelper::Show(popupFactory, ItemType::SoftCurrency, PopupShowBehavior::None);
}

Task<> BreedingViewController::Hatch() {
	// Copies both pointers, so the parents are still there for Breed after the grid handler is
	// disposed.
	const auto [left, right] = gridHandler->parents();
	if (!left || !right) co_return;
	hatching = true;
	// Otherwise the baby would appear in the grid before it has hatched.
	gridHandler->Dispose();
	view->hatchButton->SetActive(false);

	const Token operation = resolver.Reference<LoadOverlayViewController>().AddOperation(
		TimeSpan::FromSeconds(RequestTimeoutSeconds));
	const ScopeExit release([&] { operation->Dispose(); });
	// Names the stage in progress, so that the single catch below can log whether the request or
	// the presentation failed.
	const char* step = "Hatch";
	try {
		const Critter baby = co_await resolver.Reference<BreedingService>().Breed(left, right, disposeToken());
		// Ends the overlay's operation before the animation starts. ScopeExit alone would hold it
		// until the coroutine finishes, but is still needed when Breed throws.
		operation->Dispose();
		step = "ExecuteBreedAsync";
		// Null means that the game is about to restart.
		if (baby && !disposed()) co_await ExecuteBreedAsync(baby);
	} catch (const std::exception&) {
		AppLogger::BreadCrumb(Format("catch BreedingViewController.{0} exception", step), step);
		AppLogger::Exception(std::current_exception());
	}
}

// Takes the baby by value, so that the coroutine keeps it alive across its waits. The input block
// is a local for a similar reason: it lasts until the popup is dismissed or an exception leaves.
Task<> BreedingViewController::ExecuteBreedAsync(Critter baby) {
	const InputBlock block("breeding");
	view->centerEgg->Paint(baby->information());
	co_await view->AnimateEgg(disposeToken());
	const auto presenter = popupFactory.CreateCharacterPresenterPopup(
		baby, CharacterPresenterType::Hatch, BabyPresentation);
	// A presenter that closed before it was seen open also ends the wait. Otherwise this popup
	// would stay until its disposal.
	co_await WaitUntil([&] { return presenter->isOpen() || presenter->closed(); }, disposeToken());
	Dismiss();
}

} // namespace critters
