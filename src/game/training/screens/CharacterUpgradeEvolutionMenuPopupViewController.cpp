/*
 * Moves the training popup between picking a critter and training it, and keeps the view, the grid
 * handler and the three tab controllers in step. A tap in the grid comes back through
 * OnTargetCharacterSelected, and PresentTab then binds one tab controller to the critter and gives
 * it to the grid as the judge of further taps. A finished upgrade opens its result popup,
 * refreshes the hints and returns to picking. The tab controllers and the slot presses share one
 * offerings array, so unselecting empties it. presentedTab is Undefined while no critter is
 * selected, and PresentTab relies on that.
 */
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"

#include "game/critters/screens/cards/CharacterGridData.h"
#include "game/data/Economy.h"
#include "game/events/SoundEvents.h"
#include "game/features/IUIStateWriter.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/training/screens/offerings/CharacterUpgradeGridHandler.h"
#include "game/training/screens/tabs/RankEvolutionViewController.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualCellExtensions.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>
#include <map>

namespace critters {

using VirtualCellExtensions::AsClickable;
using TrainPopup = CharacterUpgradeEvolutionMenuPopupViewController;

TrainPopup::CharacterUpgradeEvolutionMenuPopupViewController(Critter selectedCharacter, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  rosterService(Inject()),
	  rosterCache(Inject()),
	  uiStateCache(Inject()),
	  selectedCharacter_(std::move(selectedCharacter)) {
	disposables.AddPart(characterDisposables);
}

// Decides whether the critter given to the constructor is kept. Auto-selection needs a target tab
// too: if the flag is set but the tab is Undefined, the critter is dropped and the popup opens for
// picking, with Level as the tab.
Task<> TrainPopup::PreLoad(CancellationToken) {
	// The arguments apply to this opening only, even if it is cancelled.
	const UpgradeTabArguments arguments = uiStateCache.upgradeTabArguments();
	// The arguments were copied above, so this reset leaves the values tested below intact.
	uiStateCache.SetUpgradeTabArguments({});
	if (arguments.autoSelectCharacter && arguments.targetTab != UpgradeTab::Undefined)
		lastPresentedTab = arguments.targetTab;
	else
		selectedCharacter_ = nullptr;
	// Comes before the grid is created, since the cards read these hints when they are filled.
	EvaluateNotifications();
	co_return;
}

// Builds the parts in the order of their dependencies: the tab controllers and the grid handler
// must exist before BindView connects the buttons that call them. The view starts in the picking
// layout, which SelectCharacter replaces if a critter was kept.
Task<> TrainPopup::OnLoadComplete(CancellationToken) {
	CreateTabs();
	gridHandler = Own(
		std::make_shared<CharacterUpgradeGridHandler>(view->characterGridView, viewControllerFactory, rosterService,
			rosterCache, resolver.Reference<IBrokerReader>(), iconCacheProvider(), view->consumableCellPrefab));
	gridHandler->Initialize(selectedCharacter_);
	disposables.Add(gridHandler->onTargetCharacterSelected().Bind(this, &TrainPopup::OnTargetCharacterSelected));
	BindView();
	// The grid handler also starts with OrderingMode::Rank, so only the label has to be set here.
	view->SetFilter(orderingMode);
	view->SwitchToCharacterSelection();
	if (selectedCharacter_)
		SelectCharacter(selectedCharacter_);
	else
		PresentTab(lastPresentedTab);
	co_return;
}

Task<> TrainPopup::OnClose(CancellationToken cancellation) {
	rosterService.RemoveCrittersNewBadge();
	return AnimatedPopupViewController::OnClose(std::move(cancellation));
}

void TrainPopup::CreateTabs() {
	const UpgradeTabContext shared{.economy = Inject(),
		.rosterService = rosterService,
		.rosterCache = rosterCache,
		.broker = Inject(),
		.toastFactory = Inject(),
		.popupFactory = popupFactory,
		.icons = {iconCacheProvider().shared_from_this(), &iconCacheProvider()},
		.offerings = offerings};
	levelUpgradeViewController = Own(std::make_shared<LevelUpgradeViewController>(view->levelUpgradeView, shared));
	rankUpgradeViewController = Own(std::make_shared<RankEvolutionViewController>(view->rankEvolutionView, shared));
	skillUpgradeViewController = Own(std::make_shared<SkillUpgradeViewController>(
		view->skillUpgradeView, shared, resolver.Reference<LoadOverlayViewController>(), disposeToken()));
	disposables.Add({levelUpgradeViewController->onUpgradeCompleted().Bind(this, &TrainPopup::OnLevelUpgraded),
		rankUpgradeViewController->onUpgradeCompleted().Bind(this, &TrainPopup::OnRankUpgraded),
		skillUpgradeViewController->onUpgradeCompleted().Bind(this, &TrainPopup::OnSkillUpgraded)});
}

// A pressed slot is handled like a tap on the grid cell of its offering. SelectOffering looks the
// offering up by its ID and ignores one that is not listed.
void TrainPopup::BindView() {
	disposables.Add({view->closeButton->clicked().Bind(this, &TrainPopup::Close),
		view->unselectButton->clicked().Bind(this, &TrainPopup::UnselectCharacter),
		view->filterButton->clicked().Bind(this, &TrainPopup::NextOrderingMode),
		view->informationButton->clicked().Bind(this, [this] { popupFactory.CreateEvolutionGuidePopup(); }),
		view->onSlotPressed().Bind(
			this, [this](std::size_t slot) { gridHandler->SelectOffering(offerings->at(slot)); })});
	for (const UpgradeTab tab : {UpgradeTab::Level, UpgradeTab::Rank, UpgradeTab::Skill})
		disposables.Add(view->ButtonOf(tab).clicked().Bind(this, [this, tab] { PresentTab(tab); }));
}

// Throws for Undefined, so callers test presentedTab before they look up its controller.
BaseUpgradeViewController& TrainPopup::ControllerOf(UpgradeTab tab) const {
	switch (tab) {
	case UpgradeTab::Rank: return *rankUpgradeViewController;
	case UpgradeTab::Level: return *levelUpgradeViewController;
	case UpgradeTab::Skill: return *skillUpgradeViewController;
	default: throw ArgumentException("The upgrade tab is out of range");
	}
}

// Without a critter this only records the choice, shows the tip and re-sorts the grid for that
// tab. With a critter, going from Level to Rank unbinds the Level controller, shows the Rank
// panel, presents the critter there and then refills the grid.
void TrainPopup::PresentTab(UpgradeTab tab) {
	if (presentedTab == tab) return;
	AppLogger::BreadCrumb(Format("Present{0}UpgradeTab", tab));
	lastPresentedTab = tab;
	if (!selectedCharacter_) {
		view->ShowTip(tab);
		return gridHandler->SetTargetTab(tab);
	}
	if (presentedTab != UpgradeTab::Undefined) ControllerOf(presentedTab).Unbind();
	presentedTab = tab;
	view->SwitchTo(tab);
	ControllerOf(tab).Present(selectedCharacter_);
	// Comes after Present, because refilling the grid asks the controller which offerings are
	// selected.
	gridHandler->SetTab(tab, &ControllerOf(tab));
}

// The grid handler has already cleared its own selection when it sends null. Its UnselectCharacter
// raises no event, so the call below cannot loop back here.
void TrainPopup::OnTargetCharacterSelected(const Critter& critter) {
	if (!critter)
		UnselectCharacter();
	else if (critter != selectedCharacter_)
		SelectCharacter(critter);
}

// Expects that no tab is presented. PresentTab returns early when presentedTab equals
// lastPresentedTab, so a critter set while a tab is open would not reach that tab's controller.
void TrainPopup::SelectCharacter(Critter critter) {
	// Set before the bindings below, whose first callback reads this field as soon as it is
	// invoked.
	selectedCharacter_ = critter;
	characterDisposables.Dispose();
	CharacterUpgradeHints& hints = critter->upgradeHints();
	characterDisposables.Add({
		critter->currentLevel().BindAndInvoke(this, [this] { view->PresentCharacter(selectedCharacter_); }),
		hints.canUpgradeRankBinder().BindAndInvoke(this, [this](bool can) { view->RankUpgradeAvailable(can); }),
		hints.canUpgradeSkillBinder().BindAndInvoke(this, [this](bool can) { view->SkillUpgradeAvailable(can); }),
	});
	PresentTab(lastPresentedTab);
}

// Undoes SelectCharacter and PresentTab. lastPresentedTab is kept, so the next critter opens on
// the same tab, and resetting presentedTab lets PresentTab accept that tab again.
void TrainPopup::UnselectCharacter() {
	if (presentedTab != UpgradeTab::Undefined) ControllerOf(presentedTab).Unbind();
	presentedTab = UpgradeTab::Undefined;
	characterDisposables.Dispose();
	selectedCharacter_ = nullptr;
	offerings->fill({});
	view->SwitchToCharacterSelection();
	view->ShowTip(lastPresentedTab);
	// The handler must lose its critter before SetTab refills the cards, or they would still mark
	// it as selected. Until SetTab leaves a Rank or Skill tab, the list must not be rebuilt,
	// because those tabs read the critter's rank or ID.
	gridHandler->UnselectCharacter();
	gridHandler->SetTab(UpgradeTab::Undefined, nullptr);
}

void TrainPopup::NextOrderingMode() {
	orderingMode = NextGridOrdering(orderingMode);
	view->SetFilter(orderingMode);
	gridHandler->UpdateSorting(orderingMode);
}

// Only party members update their upgrade hints automatically.
void TrainPopup::EvaluateNotifications() {
	const auto outsideParty = rosterCache.GetNonPartyRosterMembers(nullptr);
	for (const auto& [id, critter] : rosterCache.roster()) critter->upgradeHints().EvaluateNotifications(outsideParty);
}

// The popup is created first, since FinishUpgrade clears selectedCharacter_.
void TrainPopup::OnRankUpgraded(bool isNewEvolution) {
	popupFactory.CreateCharacterEvolutionPopup(isNewEvolution, selectedCharacter_);
	FinishUpgrade();
}

void TrainPopup::OnLevelUpgraded(const LevelUpgradeViewController::Result& result) {
	const char* message = result.levelIncreased ? "complete_levelup_popup_message" : "short_levelup_popup_message";
	PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
	popupFactory.CreateOptionsPopup(
		{.title = Localizer::Localize("amazing_label"),
			.text = Localizer::Localize(message, selectedCharacter_->name(), result.sacrificeXp)},
		PopupShowBehavior::None);
	FinishUpgrade();
}

// Shows one popup for each upgraded skill. With three upgrades, the first opens now, and its
// closing pushes the second and the third. The lambdas copy the critter and the upgrades handle,
// because selectedCharacter_ is already null by then.
void TrainPopup::OnSkillUpgraded(const SkillUpgradeViewController::Upgrades& upgrades) {
	const auto show = [&factory = popupFactory, critter = selectedCharacter_](const UpgradedSkill& upgrade) {
		return factory.CreateSkillUpPopup(PopupShowBehavior::None, upgrade.skill, critter, upgrade.previousRank, false);
	};
	if (!upgrades->empty()) {
		disposables.Add(show(upgrades->front())->onCloseTriggered().Bind(this, [show, upgrades] {
			for (std::size_t next = 1; next < upgrades->size(); ++next) show((*upgrades)[next]);
		}));
	}
	FinishUpgrade();
}

void TrainPopup::FinishUpgrade() {
	// Refreshes the hints before UnselectCharacter refills the grid, whose cards show them.
	EvaluateNotifications();
	rosterService.NotifyUpgradedCharacter(selectedCharacter_);
	// A listener of the event may have dismissed the popup.
	if (!disposed()) UnselectCharacter();
}

Ref<IClickable> TrainPopup::GetEvolutionTabButton() const { return view ? &view->ButtonOf(UpgradeTab::Rank) : nullptr; }

Ref<IClickable> TrainPopup::GetUpgradeButton() const { return view ? view->upgradeButton.get() : nullptr; }

// Searches the visible cells only. A maxRank of 2 accepts ranks 1 and 2, provided the critter has
// reached its maximum level. Consumables carry no critter, hence the null test.
Ref<IClickable> TrainPopup::GetFirstEvolvableCharacterCard(std::int32_t maxRank) const {
	if (!view) return nullptr;
	const auto cells = gridHandler->FindCells([maxRank](const UpgradeOffering& offering) {
		const Critter& critter = offering.character();
		return critter && critter->rank() <= maxRank && critter->level() >= critter->maxLevel();
	});
	return cells.empty() ? nullptr : AsClickable(cells.front().cell);
}

Ref<IClickable> TrainPopup::GetCardOf(const Critter& critter) const {
	if (!view) return nullptr;
	const auto cells = gridHandler->FindCells([&](const UpgradeOffering& each) { return each.character() == critter; });
	return cells.empty() ? nullptr : AsClickable(cells.front().cell);
}

std::pair<TrainPopup::Critter, Ref<IClickable>> TrainPopup::GetCharacterToUpgradeXp() const {
	if (!view) return {};
	const auto cells = gridHandler->FindCells([](const UpgradeOffering& offering) { return !offering.isConsumable(); });
	// max_element returns the first of equal maxima: for ranks 3, 5, 5 it picks the second cell.
	const auto best = std::ranges::max_element(cells, {}, [](const auto& shown) { return shown.offering.rank(); });
	if (best == cells.end()) return {};
	return {best->offering.character(), AsClickable(best->cell)};
}

// Ranks the visible consumables upwards. A multimap keeps equal keys in insertion order, so for
// ranks 4, 1, 4, 2 index 2 gives the first cell of rank 4. A negative or too large index gives
// null.
Ref<IClickable> TrainPopup::GetConsumableCard(std::int32_t index) const {
	if (!view) return nullptr;
	std::multimap<std::uint8_t, VirtualGridCellContainer*> byRank;
	// The address is that of the grid's container, not of the temporary result, so it stays valid
	// after the loop.
	for (const auto& [offering, cell] : gridHandler->FindCells(&UpgradeOffering::isConsumable))
		byRank.emplace(offering.rank(), &cell);
	return index >= 0 && index < std::ssize(byRank) ? AsClickable(*std::next(byRank.begin(), index)->second) : nullptr;
}

} // namespace critters
