#include "game/campaign/screens/defeat/DefeatGuidance.h"

#include "game/critters/CharacterInfoTabType.h"
#include "game/rules/MenuTabType.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/widgets/InputBlock.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double StepDelay = 0.25; // seconds
constexpr double RosterTimeout = 3;

} // namespace

auto DefeatGuidance::DisableBackKey() {
	const auto stack = popupFactory.popupStack();
	stack->SetEscapeDisabled(true);
	return ScopeExit([stack] { stack->SetEscapeDisabled(false); });
}

Task<> DefeatGuidance::OpenPartyMenu() {
	const auto backKey = DisableBackKey();
	Steps steps;
	steps.Add(screens.partySlots, [](auto& slots) { return slots.partyButton(); }, HandFlags::FlipHorizontal);
	co_await Prompt(std::move(steps), true);
}

Task<> DefeatGuidance::OpenTrainMenuFromCharacter(ImprovementTarget target) {
	constexpr auto Skills = CharacterInfoTabType::Skills;
	const auto page = screens.infoTabs->GetViewController<CharacterSkillsViewController>(Skills);
	Steps steps;
	if (screens.selection->selectedCharacter() != target.critter)
		steps.Add(screens.partySlots, [target](auto& slots) { return slots.GetPartySlotButton(target.partyIndex); });
	if (screens.infoTabs->selectedTab().value() != Skills)
		steps.Add(screens.infoTabs, [](auto& tabs) { return tabs.GetButton(Skills); });
	steps.Add(page, [](auto& skills) { return skills.GetXpBarButton(); }, HandFlags::FlipVertical);
	steps.Add(page, [](auto& skills) { return skills.GetTooltipButton(); }, HandFlags::FlipVertical);
	return Prompt(std::move(steps), true);
}

Task<> DefeatGuidance::OpenEquipmentMenu(ImprovementTarget target, bool promptUpgrade) {
	const auto backKey = DisableBackKey();
	Steps toRoster;
	toRoster.Add(screens.menuBar, [](auto& bar) { return bar.GetButton(MenuTabType::Roster); }, HandFlags::FlipBoth);
	co_await Prompt(std::move(toRoster), true);
	const auto roster = co_await WaitForRoster();
	if (!roster) co_return;

	Steps steps;
	if (screens.selection->selectedCharacter() != target.critter)
		steps.Add(roster, [target](auto& popup) { return popup.GetCardByIndex(target.partyIndex); });
	steps.Add(roster, [target](auto& popup) { return popup.GetSlotOfType(target.slot); }, HandFlags::FlipHorizontal);
	if (promptUpgrade) steps.Add(roster, [](auto& popup) { return popup.GetEquippedUpgradeButton(); });
	co_await Prompt(std::move(steps), false);
}

Task<> DefeatGuidance::Prompt(Steps steps, bool enqueue) {
	const auto prompt = popupFactory.CreateInteractionPromptPopup(std::move(steps.getters), enqueue,
		PopupShowBehavior::None, HandFlags::None, std::move(steps.hands), TimeSpan::FromSeconds(StepDelay));
	co_await WaitUntil([&] { return prompt->closed(); }, campaignEnd());
}

Task<std::shared_ptr<RosterPopupViewController>> DefeatGuidance::WaitForRoster() {
	const InputBlock block("equipment_menu_delay");
	for (double waited = 0; waited < RosterTimeout; waited += Clock().frameTime) {
		const auto roster = std::dynamic_pointer_cast<RosterPopupViewController>(screens.menuBar->presentedPopup());
		if (roster && roster->isOpen()) co_return roster;
		co_await NextFrame(campaignEnd());
	}
	co_return nullptr;
}

} // namespace critters
