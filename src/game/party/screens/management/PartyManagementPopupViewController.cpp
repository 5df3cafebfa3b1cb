#include "game/party/screens/management/PartyManagementPopupViewController.h"

#include "game/battle/DefaultBattle.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/OptimizedCharacterSorter.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/data/Economy.h"
#include "game/events/SoundEvents.h"
#include "game/party/screens/SharedPopupOptions.h"
#include "game/party/screens/slots/PartySlotsView.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/roster/screens/IncreaseRosterButtonViewController.h"
#include "game/rules/IToastFactory.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/ui/CustomEventSystem.h"

#include <algorithm>

namespace critters {

PartyManagementPopupViewController::PartyManagementPopupViewController(
	std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  rosterCache(Inject()),
	  toastFactory(Inject()),
	  economy(Inject()),
	  rosterService(Inject()),
	  gameplayCache(Inject()),
	  partyProvider(std::move(partyProvider)) {}

Task<> PartyManagementPopupViewController::OnLoadComplete(CancellationToken cancellation) {
	for (const auto& button : {view->rosterCounter, view->rosterIncreaseButton})
		LoadChild(viewControllerFactory.CreateIncreaseRosterButton(button), button->object().parent(), cancellation)
			.Forget();
	buttonCell().SetActive(false);
	cards = Own(std::make_shared<CharacterCardRecycler>([this] { return MakeCard(); }));
	BindView();
	BindCaches();
	view->SetFilterNameKey(ToFilterNameKey(currentOrdering));
	PresentView();

	const GridLayout layout = gridLayout();
	view->virtualVerticalGrid->Initialize(std::shared_ptr<IVirtualGridHandler>(shared_from_this(), this),
		buttonCellIndex() + 1, layout.cellSize, layout.spacing, layout.minPadding, 1, VirtualGrid::Motion::Bounce);
	co_return;
}

void PartyManagementPopupViewController::BindView() {
	using Self = PartyManagementPopupViewController;
	disposables.Add({view->onClosePressed().Bind(this, &Self::Close),
		view->onConfirmPressed().Bind(this, &Self::OnConfirm), view->onResetPressed().Bind(this, &Self::PresentView),
		view->onFilterPressed().Bind(this, &Self::ChangeFilter),
		view->slotsView->onSlotSelected().Bind(this, &Self::OnEquippedSlotSelected),
		view->virtualVerticalGrid->onCellTapped().Bind(this, &Self::OnStoredCardSelected)});
}

void PartyManagementPopupViewController::BindCaches() {
	disposables.Add(rosterCache.lockedPartySlotsChangedBinder().BindAndInvoke(
		this, [this](std::uint8_t count) { view->slotsView->SetLockedSlots(count); }));
	disposables.Add(rosterCache.characterAddedBinder().Bind(this, [this] { UpdateGridData(); }));
	if (listenToPartyLocks())
		disposables.Add(gameplayCache.partyLockedBinder().Bind(this, [this] { EvaluateViewMessage(); }));
}

void PartyManagementPopupViewController::OnDismiss() { rosterService.RemoveCrittersNewBadge(); }

void PartyManagementPopupViewController::PresentView() {
	SetupData();
	for (std::size_t slot = 0; slot < charactersToBeEquipped.size(); ++slot) ShowSlot(slot);
	RecalculateTeamPower();
	EvaluateViewMessage();
}

void PartyManagementPopupViewController::SetupData() {
	equippedCharacters = partyProvider->GetParty();
	std::ranges::stable_partition(equippedCharacters, [](const Critter& critter) { return critter != nullptr; });
	charactersToBeEquipped = equippedCharacters;
	UpdateGridData();
}

void PartyManagementPopupViewController::UpdateGridData() {
	gridData.clear();
	for (const auto& [id, critter] : rosterCache.roster()) {
		if (std::ranges::count(charactersToBeEquipped, critter) > 0) continue;
		const auto member = std::ranges::find(equippedCharacters, critter);
		if (member == equippedCharacters.end())
			gridData.emplace_back(critter);
		else
			gridData.emplace_back(critter, static_cast<std::int32_t>(member - equippedCharacters.begin()));
	}
	OptimizedCharacterSorter::Sort(gridData, currentOrdering, equippedCharacters);

	VirtualVerticalGridScrollV2& grid = *view->virtualVerticalGrid;
	if (!grid.initialized()) return;
	grid.UpdateCellCount(buttonCellIndex() + 1);
	grid.RefreshVisibleCells(UpdateType::Immediate);
}

void PartyManagementPopupViewController::ChangeFilter() {
	currentOrdering = NextGridOrdering(currentOrdering);
	view->SetFilterNameKey(ToFilterNameKey(currentOrdering));
	UpdateGridData();
}

void PartyManagementPopupViewController::ShowSlot(std::size_t slot) {
	const Critter& critter = charactersToBeEquipped[slot];
	slotCard(slot).SetCharacter(critter);
	slotCard(slot).baseCard->SetCharacter(critter);
	BindCharacterToPartySlot(slot, critter);
}

void PartyManagementPopupViewController::BindCharacterToPartySlot(std::size_t slot, const Critter& critter) {
	PartyCharacterCard& card = slotCard(slot);
	card.SetLayout(CardLayout::BasicWithGender);
	if (!critter) return;
	// The bars do not follow the battle here; they show the critter at full health.
	card.UpdateMaxHp(critter->maxHp().value());
	card.UpdateHp(critter->maxHp().value());
	card.UpdateMaxXp(critter->maxXp().value());
}

void PartyManagementPopupViewController::SetSlot(std::size_t slot, Critter critter) {
	charactersToBeEquipped[slot] = std::move(critter);
	ShowSlot(slot);
	UpdateGridData();
	RecalculateTeamPower();
	EvaluateViewMessage();
}

void PartyManagementPopupViewController::RecalculateTeamPower() {
	float power = 0;
	for (const Critter& critter : charactersToBeEquipped) power += critter ? critter->powerScore().value() : 0;
	view->SetTeamPower(static_cast<std::int32_t>(power));
}

void PartyManagementPopupViewController::EvaluateViewMessage() {
	using enum PartyManagementPopupView::ConfirmationMessage;
	if (listenToPartyLocks() && isPartyLocked()) {
		const auto battle = gameplayCache.GetBattle();
		const bool isCapture = battle && battle->stage.captureStage;
		return view->SwitchConfirmButtonState(false, isCapture ? WildCritterWaits : PartyLocked);
	}
	if (charactersToBeEquipped == IPartyProvider::Party()) return view->SwitchConfirmButtonState(false, NoCharacters);
	const bool partyWillChange = charactersToBeEquipped != equippedCharacters;
	view->SwitchConfirmButtonState(true, partyWillChange && listenToPartyChanges() ? ProgressReset : None);
}

void PartyManagementPopupViewController::OnEquippedSlotSelected(int slot) {
	const auto index = static_cast<std::size_t>(slot);
	if (index >= usableSlots()) return OfferSlotPurchase({});
	if (charactersToBeEquipped[index]) SetSlot(index, nullptr);
}

void PartyManagementPopupViewController::OnStoredCardSelected(int dataIndex) {
	if (dataIndex >= buttonCellIndex()) return view->rosterIncreaseButton->Click();
	PlayUISoundEvent::Trigger(UiSound::Click);
	const Critter critter = gridData[static_cast<std::size_t>(dataIndex)].character();
	if (critter->isNew()) {
		rosterService.MarkCrittersNewBadgeSeen(critter->uniqueId());
		view->virtualVerticalGrid->RefreshCell(dataIndex);
	}
	if (Admits(critter)) Choose(critter);
	// The button for more beds may have slid under the finger.
	if (dataIndex >= buttonCellIndex()) CustomEventSystem::Instance()->IgnoreDoubleTap();
}

void PartyManagementPopupViewController::Choose(Critter critter) {
	if (const std::size_t slot = nextAvailablePartySlot(); slot < usableSlots()) return SetSlot(slot, critter);
	if (usableSlots() == charactersToBeEquipped.size())
		return toastFactory.ShowToast("party_full_toast", ToastLayer::Popup);
	// Captures the critter instead of the cell's index, since the grid may be sorted again before the player decides.
	OfferSlotPurchase(WhileAlive(this, [this, critter] {
		if (!disposed()) Choose(critter);
	}));
}

void PartyManagementPopupViewController::OfferSlotPurchase(std::function<void()> onPurchaseSuccess) {
	SharedPopupOptions::PresentSlotPurchaseOption(economy, popupFactory, rosterCache, rosterService, false,
		PopupShowBehavior::None, std::move(onPurchaseSuccess));
}

void PartyManagementPopupViewController::OnConfirm() {
	if (isPartyLocked() || closed()) return;
	rosterService.SetParty(chosenIds());
	Close();
}

std::shared_ptr<CharacterCardViewController> PartyManagementPopupViewController::MakeCard() {
	return viewControllerFactory.CreateCharacterCard();
}

void PartyManagementPopupViewController::ShowOnCard(CharacterCardViewController& card, const CharacterGridData& entry) {
	card.SetCharacter(entry.character());
	card.SetLayout(CardLayout::PartyRooster);
	card.SetDismissState(entry.isEquipped());
}

void PartyManagementPopupViewController::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	// The grid may outlive the controller by a frame.
	if (disposed() || index > buttonCellIndex()) return;
	if (index < buttonCellIndex()) return ShowOnCard(cards->Fill(container), gridData[static_cast<std::size_t>(index)]);

	// The cell that held the button before must release it. Otherwise it would hide the button when it gets a card.
	for (const auto& cell : view->virtualVerticalGrid->GetActiveCells()) {
		if (cell->content() == &buttonCell()) cell->SetContent(nullptr);
	}
	cards->Recycle(container);
	container.SetContent(&buttonCell(), VirtualGrid::Motion::BounceAndFade);
}

void PartyManagementPopupViewController::OnCellBecameInvisible(int, VirtualGridCellContainer& container) {
	if (!disposed() && !cards->Recycle(container)) container.SetContent(nullptr);
}

void PartyManagementPopupViewController::OnCellUpdate(int index, VirtualGridCellContainer& container) {
	if (disposed() || (index == buttonCellIndex() && container.content() == &buttonCell())) return;
	CharacterCardViewController* card = cards->CardIn(container);
	if (!card || index >= buttonCellIndex()) return OnCellBecameVisible(index, container);

	const CharacterGridData& entry = gridData[static_cast<std::size_t>(index)];
	if (bouncesUnchangedCards() || card->characterHandler() != entry.character())
		container.DoMotion(VirtualGrid::Motion::Bounce);
	ShowOnCard(*card, entry);
}

std::vector<std::string> PartyManagementPopupViewController::chosenIds() const {
	std::vector<std::string> ids;
	for (const Critter& critter : charactersToBeEquipped) ids.push_back(critter ? critter->uniqueId() : "");
	return ids;
}

PartyCharacterCard& PartyManagementPopupViewController::slotCard(std::size_t slot) const {
	return *view->slotsView->partyCharacterCards.at(slot);
}

std::size_t PartyManagementPopupViewController::nextAvailablePartySlot() const {
	return static_cast<std::size_t>(
		std::ranges::find(charactersToBeEquipped, Critter()) - charactersToBeEquipped.begin());
}

std::size_t PartyManagementPopupViewController::usableSlots() const {
	return charactersToBeEquipped.size() - rosterCache.lockedPartySlotsChangedBinder().value();
}

bool PartyManagementPopupViewController::isPartyLocked() const { return gameplayCache.partyLockedBinder().value(); }

Object& PartyManagementPopupViewController::buttonCell() const { return view->rosterIncreaseButton->object(); }

} // namespace critters
