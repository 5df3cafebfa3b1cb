#pragma once

#include "game/party/screens/management/IPartyManagementView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class IncreaseRosterButtonView;
class PartySlotsView;
class VirtualVerticalGridScrollV2;

// The party's five slots above a grid of all other critters, with the party's power and the buttons to confirm or
// cancel. Its templates are based on "PartyManagementFace".
class PartyManagementPopupView : public BaseAnimatedPopupView, public IPartyManagementView {
public:
	enum class ConfirmationMessage { None, PartyLocked, WildCritterWaits, ProgressReset, NoCharacters };

	Ref<PartySlotsView> slotsView;
	Ref<UiButton> confirmButton;
	Ref<IncreaseRosterButtonView> rosterCounter;
	Ref<IncreaseRosterButtonView> rosterIncreaseButton; // is shown as the last cell of the grid
	Ref<VirtualVerticalGridScrollV2> virtualVerticalGrid;

	IEventBinder<>& onConfirmPressed() { return confirmButton->clicked(); }
	IEventBinder<>& onResetPressed() { return resetButton->clicked(); }
	IEventBinder<>& onClosePressed() { return closeButton->clicked(); }
	IEventBinder<>& onFilterPressed() { return filterButton->clicked(); }

	void SetTeamPower(std::int32_t teamPower);
	void SwitchConfirmButtonState(bool state, ConfirmationMessage confirmationMessage);
	void SetFilterNameKey(const std::string& key);
	void HideResetButton() { resetButton->SetActive(false); }

	Ref<Object> scrollerParent() const override { return scrollerParent_; }
	Ref<IClickable> confirmButtonClickable() const override { return confirmButton; }
	Ref<IClickable> GetPartySlotButton(int index) const override;

	void List(Members& m) override;

private:
	Ref<Object> scrollerParent_;
	Ref<UiButton> resetButton;
	Ref<UiButton> closeButton;
	Ref<UiButton> filterButton;
	Ref<Label> partyPowerScore;
	Ref<Label> filterName;
	Ref<Label> confirmationTextLabel;
	Ref<Object> confirmParent; // contains the warning
};

// Party management with cards that show health and experience.
class AdvancedPartyManagementPopupView : public PartyManagementPopupView {
public:
	TemplateRef cardView;

	void List(Members& m) override {
		PartyManagementPopupView::List(m);
		m("cardView", cardView);
	}
};

class AutoSwapPartyManagementPopupView final : public AdvancedPartyManagementPopupView {};

} // namespace critters
