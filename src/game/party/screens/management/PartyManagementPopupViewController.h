#pragma once

#include "game/critters/screens/cards/CharacterGridData.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/roster/IPartyProvider.h"
#include "game/ui/lists/IVirtualGridHandler.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterCardRecycler;
class CharacterCardViewController;
class Economy;
class IGameplayReader;
class IRosterReader;
class IToastFactory;
class PartyCharacterCard;
class RosterService;

// Lets the player select the party. A tap on a card of the grid puts the critter into the first free slot, a tap on a
// slot empties it. Changes take effect when they are confirmed. Derived popups show other cards, or pass the party on
// instead of applying it; their views derive from this one's.
class PartyManagementPopupViewController : public AnimatedPopupViewController<PartyManagementPopupView>,
										   public IVirtualGridHandler {
public:
	NAMED(PartyManagementPopupViewController);
	PartyManagementPopupViewController(std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context);

protected:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	struct GridLayout {
		Vector2 cellSize;
		Vector2 spacing;
		Vector2 minPadding;
	};

	Task<> OnLoadComplete(CancellationToken cancellation) override;

	// Whether the popup refuses changes while the battle has locked the party, and whether it warns that a change
	// restarts the stage.
	virtual bool listenToPartyLocks() const { return true; }
	virtual bool listenToPartyChanges() const { return true; }
	virtual void OnConfirm();
	// Whether a critter that was tapped can join the party. If not, this tells the player why.
	virtual bool Admits(const Critter&) { return true; }

	virtual GridLayout gridLayout() const { return {{175, 175}, {30, 30}, {35, 35}}; }
	virtual std::shared_ptr<CharacterCardViewController> MakeCard();
	virtual void ShowOnCard(CharacterCardViewController& card, const CharacterGridData& entry);
	virtual bool bouncesUnchangedCards() const { return true; }
	// Fills the bars of a slot. The critter is null when the slot has been emptied.
	virtual void BindCharacterToPartySlot(std::size_t slot, const Critter& critter);

	// One unique id per slot; an empty slot has an empty id.
	std::vector<std::string> chosenIds() const;
	PartyCharacterCard& slotCard(std::size_t slot) const;

	IRosterReader& rosterCache;
	IToastFactory& toastFactory;

private:
	void OnDismiss() override;
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) override;
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override;

	void BindView();
	void BindCaches();
	void PresentView();
	void SetupData();
	void UpdateGridData();
	void ChangeFilter();
	void ShowSlot(std::size_t slot);
	void SetSlot(std::size_t slot, Critter critter);
	void RecalculateTeamPower();
	void EvaluateViewMessage();
	void OnEquippedSlotSelected(int slot);
	void OnStoredCardSelected(int dataIndex);
	void Choose(Critter critter);
	void OfferSlotPurchase(std::function<void()> onPurchaseSuccess);

	std::size_t nextAvailablePartySlot() const;
	std::size_t usableSlots() const;
	bool isPartyLocked() const;
	int buttonCellIndex() const { return static_cast<int>(gridData.size()); }
	Object& buttonCell() const;

	const Economy& economy;
	RosterService& rosterService;
	IGameplayReader& gameplayCache;
	const std::shared_ptr<IPartyProvider> partyProvider;
	IPartyProvider::Party charactersToBeEquipped; // may have gaps
	IPartyProvider::Party equippedCharacters; // before the changes, without gaps
	std::vector<CharacterGridData> gridData;
	std::shared_ptr<CharacterCardRecycler> cards;
	OrderingMode currentOrdering = OrderingMode::Rank;
};

} // namespace critters
