/*
 * Turns the state of the roster screen into widget changes and slides the inventory panel over the
 * critter grid. The controller pushes in a critter, a power value, a lock state or an ordering,
 * while skill taps go back out through onSkillSelected. Both slide directions share relicsMotion,
 * so each completes the running slide before it starts its own. The touch flag of the relics
 * group, not the position of the panel, decides whether the panel counts as open.
 */
#include "game/roster/screens/RosterPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/equipment/screens/tab/CharacterEquipmentView.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "game/ui/widgets/Visibility.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr double SlideSeconds = 0.25;
}

void RosterPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("relicsButton", relicsButton)("skillsButton", skillsButton)("critterFilterButton", critterFilterButton);
	m("closeRelicsButton", closeRelicsButton)("sellEquipmentButton", sellEquipmentButton);
	m("totalStatsButton", totalStatsButton)("lockButton", lockButton)("lockIcon", lockIcon)("unlockIcon", unlockIcon);
	m("equipmentView", equipmentView)("critterGrid", critterGrid)("increaseRosterButtonView", increaseRosterButtonView);
	m("skillButtonViews", skillButtonViews)("skillTooltip", skillTooltip)("critterDetails", critterDetails);
	m("critterSprite", critterSprite)("rarityColored", rarityColored)("powerLabel", powerLabel);
	m("characterInformationView", characterInformationView)("critterFilterName", critterFilterName);
	m("relicsButtonBG", relicsButtonBG)("skillsButtonBG", skillsButtonBG);
	m("critterRelicsCanvasGroup", critterRelicsCanvasGroup)("skillsCanvasGroup", skillsCanvasGroup);
	m("relicsGridCanvasGroup", relicsGridCanvasGroup)("crittersGridCanvasGroup", crittersGridCanvasGroup);
}

// The relics grid is hidden before ShowCritterRelics runs, so that HideRelicsGrid finds nothing
// open and no slide starts on creation.
void RosterPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	SetVisibility(*relicsGridCanvasGroup, false);
	SwitchMany(critterDetails, false);
	ShowCritterRelics();
}

void RosterPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	// The callback at the end of a slide captures this and uses the groups, so the slide must not
	// outlive the view.
	relicsMotion.Kill();
}

// The critter must not be null. The power is left out here, because the controller binds it
// separately and sends the first value itself.
void RosterPopupView::SetSelectedCharacter(const std::shared_ptr<NewCharacterHandler>& critter) {
	SwitchMany(critterDetails, true);
	critterSprite->SetProvider(critter);
	// Only the color comes from the rarity. A graphic with an alpha of 0.3 keeps 0.3.
	for (const auto& graphic : rarityColored)
		graphic->SetTint(ToColor(critter->rarity()).WithAlpha(graphic->tint().alpha));
	characterInformationView->SetCharacter(*critter);
	SwitchLock(critter->locked());
	ShowSkills(*critter);
}

void RosterPopupView::ShowSkills(const NewCharacterHandler& critter) {
	for (int i = 0; i < std::ssize(skillButtonViews); ++i) {
		// Button i shows slot i, and i is captured by value, so that a tap reports its own slot.
		// The tap is bound only if ShowSkill returns true.
		CharacterSkillButtonView& button = *skillButtonViews[i];
		if (button.ShowSkill(SkillInSlot(critter, i).get()))
			button.onSelect().Bind(this, [this, i] { onSkillSelected.Set(i); });
	}
}

void RosterPopupView::DeselectSkills() {
	for (const auto& button : skillButtonViews) button->SwitchSelectionMask(false);
}

void RosterPopupView::SwitchLock(bool locked) {
	lockButton->SetButtonStyle(locked ? UIButtonStyle::Action : UIButtonStyle::Neutral);
	lockButton->icon->SetSprite(locked ? lockIcon : unlockIcon);
}

void RosterPopupView::SetPower(float powerScore) {
	// The cast drops the fraction before grouping, so 1234.9 is shown as 1234.
	powerLabel->SetText(ToGroupedString(static_cast<std::int64_t>(powerScore)));
}

void RosterPopupView::SetFilter(OrderingMode mode) {
	Localizer::ApplyLocalization(critterFilterName, ToFilterNameKey(mode));
}

void RosterPopupView::ShowCritters(bool withRelics) {
	// This has to come first: it may complete an opening slide, whose callback hides the critter
	// grid that the next line shows.
	HideRelicsGrid();
	SetVisibility(*crittersGridCanvasGroup, true);
	ShowTab(withRelics);
}

void RosterPopupView::ShowTab(bool relics) {
	SetVisibility(*critterRelicsCanvasGroup, relics);
	SetVisibility(*skillsCanvasGroup, !relics);
	relicsButtonBG->SetActive(relics);
	skillsButtonBG->SetActive(!relics);
}

Rectangle& RosterPopupView::relicsGrid() const { return *relicsGridCanvasGroup->object().transform().rectangle(); }

bool RosterPopupView::showsRelicsGrid() const { return relicsGridCanvasGroup->blocksTouches(); }

void RosterPopupView::ShowRelicsGrid(bool instant) {
	if (showsRelicsGrid()) return;
	// A closing slide that is still running would hide the panel at its end. Completing it now
	// runs that callback before the panel is shown again.
	relicsMotion.CompleteAndKill();
	// The critters stay visible while the panel moves over them, but no longer take touches. They
	// are hidden once it has arrived.
	crittersGridCanvasGroup->SetBlocksTouches(false);
	SetVisibility(*relicsGridCanvasGroup, true);
	ShowTab(true);
	// The resting position is zero, so a panel 600 high starts at -600 and moves up.
	relicsGrid().SetAnchoredPosition({0, -relicsGrid().height()});
	relicsMotion = MoveAnchoredTo(relicsGrid(), {}, SlideSeconds).WhenCompleted([this] {
		SetVisibility(*crittersGridCanvasGroup, false);
	});
	if (instant) relicsMotion.CompleteAndKill();
}

void RosterPopupView::HideRelicsGrid() {
	if (!showsRelicsGrid()) return;
	relicsMotion.CompleteAndKill();
	// Clearing the flag at the start makes showsRelicsGrid false during the slide, so
	// ShowRelicsGrid can reverse it halfway.
	relicsGridCanvasGroup->SetBlocksTouches(false);
	relicsMotion = MoveAnchoredTo(relicsGrid(), {0, -relicsGrid().height()}, SlideSeconds).WhenCompleted([this] {
		SetVisibility(*relicsGridCanvasGroup, false);
	});
}

} // namespace critters
