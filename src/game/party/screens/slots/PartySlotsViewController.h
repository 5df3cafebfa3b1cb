#pragma once

#include "game/party/screens/slots/PartySlotsView.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

class Economy;
class IClickable;
class IPartyProvider;
class IRosterReader;
class IUIStateReader;
class NewCharacterHandler;
class PartyCharacterCardViewController;
class RosterService;
class UiButton;
struct CharacterSkillInformation;

// Shows the party below the battle, and keeps the selected member, which other tabs and menus follow. A tap on an empty
// slot opens party management, one on a locked slot offers it for gems. It also highlights the slots that a selected
// skill affects.
class PartySlotsViewController : public ViewController<PartySlotsView>,
								 public ICharacterSelectionHandler,
								 public IPartySlotUIPositionProvider {
public:
	PartySlotsViewController(std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context);

	IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() override { return selected; }
	// Selecting an empty slot results in a null character.
	void Set(std::int32_t partyMemberIndex) override;
	std::int32_t selectedCharacterIndex() const { return selectedIndex; }
	Vector3 GetPartySlotUIPosition(std::int32_t memberIndex) const override;

	// The elements that tutorials highlight.
	Ref<IClickable> GetPartySlotButton(std::int32_t characterIndex) const;
	Ref<UiButton> partyButton() const { return view->partyButton; }

protected:
	virtual void OnPartyChanged();

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnSlotPressed(std::int32_t slot);
	void OpenPartyManagement();
	Task<> ShuffleCards(CancellationToken cancellation);
	Task<> CoolDown(CancellationToken cancellation);
	void OnSkillSelected(const std::shared_ptr<const CharacterSkillInformation>& skill);

	const Economy& economy = Inject();
	IRosterReader& rosterReader = Inject();
	RosterService& rosterService = Inject();
	IUIStateReader& uiStateCache = Inject();
	const std::shared_ptr<IPartyProvider> partyProvider;
	BindableEvent<std::shared_ptr<NewCharacterHandler>> selected;
	std::vector<std::shared_ptr<PartyCharacterCardViewController>> cardViewControllers; // by slot
	CancellationSource partyChange; // cancelled by a newer change, which ends the running shuffle and cooldown
	std::int32_t selectedIndex = 0;
	bool firstSetupDone = false;
	bool partyChangesOnCooldown = false;
};

} // namespace critters
