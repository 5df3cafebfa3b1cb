/*
 * Lessons that tutorial scripts await one after the other, with helpers that find cells, enemies
 * and skills. A lesson that opens a popup disables escape, points at a button through the
 * director, waits for the popup and hands its view or controller to the next step. Targets are
 * functions, so the hand can look up buttons and cells that appear or change while the lesson
 * runs. Failures leave as exceptions, which end the script. Except in EnterFirstDungeon, the
 * escape hold is still in place when a lesson ends.
 */
#include "game/tutorials/scripts/SharedLessons.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/breeding/screens/BreedingView.h"
#include "game/breeding/screens/BreedingViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/critters/CharacterInfoTabType.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/dungeons/screens/list/DungeonListViewController.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/party/screens/management/PartyManagementPopupViewController.h"
#include "game/party/screens/selection/PartySelectionPopupViewController.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/rules/MenuTabType.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/lists/VirtualCellExtensions.h"
#include "game/ui/lists/VirtualGridCellContainer.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace SharedLessons {

namespace {
constexpr double TimeToAdmire = 3; // seconds
}

// For a clickable that exists already. It is looked up by the caller now, not when the hand
// points, so it must not be replaced in between.
Target Fixed(Ref<IClickable> clickable) {
	return [clickable] { return clickable; };
}

std::vector<VirtualGridCellContainer*> CritterCells(const Object& grid) {
	auto cells = grid.FindAllInChildren<VirtualGridCellContainer>();
	// Drops containers that are disabled, empty, or hold a card without a critter. The content can
	// be null, so it is checked before the search for the card.
	std::erase_if(cells, [](const VirtualGridCellContainer* cell) {
		const auto* card = cell->content() ? cell->content()->FindInChildren<CharacterCardView>() : nullptr;
		return cell->disabled() || !card || !card->characterHandler();
	});
	// Containers are recycled, so their order in the scene does not correspond to the index.
	std::ranges::sort(cells, {}, &VirtualGridCellContainer::index);
	return cells;
}

Target CritterCell(Ref<Object> grid, std::size_t position) {
	return [grid, position]() -> Ref<IClickable> {
		if (!grid) return nullptr;
		// Collected anew at each call, as cells change while the grid scrolls or loads. With three
		// cells, position 2 gives the last one and position 3 gives null.
		const auto cells = CritterCells(*grid);
		return position < cells.size() ? VirtualCellExtensions::AsClickable(*cells[position]) : nullptr;
	};
}

std::vector<Ref<CharacterWalk>> Enemies() {
	std::vector<Ref<CharacterWalk>> enemies;
	for (CharacterWalk* fighter : World::Current().FindAll<CharacterWalk>()) {
		if (!fighter->ally() && fighter->characterHandler()) enemies.push_back(fighter);
	}
	return enemies;
}

void ForceDefeat() {
	// Affects only the enemies that exist now, so it has to be called after they have appeared.
	for (const auto& enemy : Enemies()) enemy->isImmortal = enemy->bigDamage = true;
}

Task<Ref<PartyManagementPopupView>> OpenPartyManagement(TutorialDirector& director, std::string blocker) {
	// Held beyond the return, so that the next step is covered too. The director's ReleaseHolds
	// ends it.
	director.DisableEscape();
	co_await director.PointLater(director.PartyButton());
	const auto popup = co_await director.UntilOpened<PartyManagementPopupViewController>(std::move(blocker));
	co_return popup->view;
}

Task<Ref<BreedingView>> OpenNest(TutorialDirector& director) {
	constexpr const char* Blocker = "wait_for_breed_popup";
	director.DisableEscape();
	co_await director.PointAtTab(MenuTabType::Breed);
	const auto nest = co_await director.UntilOpened<BreedingViewController>(Blocker);
	// Shared with the callback, which may still be called after this coroutine has been cancelled
	// or has timed out and its locals are gone.
	const auto hasLoaded = std::make_shared<bool>(false);
	nest->OnGridLoadComplete([hasLoaded] { *hasLoaded = true; });
	co_await director.BlockUntil(Blocker, [&] { return *hasLoaded; });
	co_await director.Pause(Blocker, 0.3);
	// The view may have gone during the waits. As this is not a TutorialInterrupted, it is logged
	// as an exception and not as a warning.
	if (!nest->view) throw InvalidOperationException("BreedingView not found during breed tutorial");
	co_return nest->view;
}

Task<std::shared_ptr<RosterPopupViewController>> OpenRoster(TutorialDirector& director) {
	director.DisableEscape();
	co_await director.PointAtTab(MenuTabType::Roster);
	const auto roster = co_await director.UntilOpened<RosterPopupViewController>("wait_for_roster_popup");
	// The popup opens before its cards exist. If no first card appears, BlockUntil ends the lesson
	// with a timeout.
	co_await director.BlockUntil("wait_for_roster_cards", [roster] { return !!roster->GetCardByIndex(0); });
	co_return roster;
}

Task<> ChooseAndConfirm(TutorialDirector& director, Ref<PartyManagementPopupView> view, std::vector<Target> targets) {
	// Created before the confirm button is added, so that both lists grow by one and stay
	// parallel: one target gives {None, FlipVertical}.
	std::vector flags(targets.size(), HandFlags::None);
	targets.push_back(Fixed(view->confirmButtonClickable()));
	flags.push_back(HandFlags::FlipVertical);
	// Not a coroutine: the locals end with this return, and the task works on its own copies of
	// the targets and flags.
	return director.PointAt(targets, {.flags = flags, .delay = 0.25});
}

Task<> AddToParty(TutorialDirector& director) {
	const auto view = co_await OpenPartyManagement(director);
	co_await ChooseAndConfirm(director, view, {CritterCell(view->scrollerParent(), 0)});
}

Task<> EquipFirstWeapon(TutorialDirector& director, std::shared_ptr<RosterPopupViewController> roster) {
	const Target relic = [roster] { return roster->GetFirstRelic(EquipmentType::Weapon); };
	// The condition also acts: ShowFirstRelic is called every frame until it reports success.
	co_await director.BlockUntil("wait_for_weapon_slot", [&] { return roster->ShowFirstRelic(EquipmentType::Weapon); });
	co_await director.Pause("wait_for_weapon_slot", 0.4);
	co_await director.PointAt(
		{relic, [roster] { return roster->GetInventoryEquipButton(); }, director.Tab(MenuTabType::Roster)},
		{.flags = {HandFlags::None, HandFlags::None, HandFlags::FlipBoth}, .delay = 0.2});
}

Task<> AdmireRelic(TutorialDirector& director, Critter wearer) {
	co_await director.Say(
		TutorialDirector::WillowDefault, {"tutorial_dialogue_gearequip2", "ftue_gearEquip_2", wearer});
	// The critter named in the line is also the speaker, so the wearer must not be null.
	co_await director.CritterSays({"tutorial_dialogue_gearequip3", "ftue_gearEquip_3", wearer});
}

bool HasThirdSkill(const Critter& critter) {
	const auto& skills = critter->skills();
	// ThirdSkill is an index: 2 needs a list of at least three entries, and the entry itself may
	// be null.
	return skills.size() > ThirdSkill && skills[ThirdSkill] && skills[ThirdSkill]->isPurchased();
}

Task<> BuyThirdSkill(
	TutorialDirector& director, std::shared_ptr<CharacterInfoTabsViewController> infoTabs, Critter critter) {
	constexpr auto SkillsTab = CharacterInfoTabType::Skills;
	// The hand is left out if the tab is already selected.
	if (infoTabs->selectedTabBinder().value() != SkillsTab)
		co_await director.PointLater(Fixed(infoTabs->GetButton(SkillsTab)));
	const auto skills = infoTabs->GetViewController<CharacterSkillsViewController>(SkillsTab);
	if (!skills) throw TutorialInterrupted("there is no skills tab");
	// An open tooltip may be from the time when the skill was still locked, and a tap on the skill would only close it.
	skills->HideTooltip();
	co_await director.PointLater([skills] { return skills->GetSkillButton(ThirdSkill); });
	co_await director.PointLater([skills] { return skills->GetSkillUnlockButton(); });
	co_await director.UntilNoPopupIsShown();
	// A tap on the unlock button does not prove the purchase, so the critter itself is checked. If
	// the skill is not bought in time, the tutorial is interrupted.
	co_await director.Expect("the purchase of the skill", [&] { return HasThirdSkill(critter); });
	// Its tooltip has opened by itself, and would stay open under the next lesson.
	co_await Delay(TimeToAdmire, director.token());
	// The player may have selected another skill during the delay; its tooltip is left open.
	if (skills->selectedSkillBinder().value() == ThirdSkill) skills->HideTooltip();
}

Task<> OfferBoss(TutorialDirector& director, std::shared_ptr<IBossButtonViewController> bossButton, double pause) {
	co_await director.Pause("wait_for_boss_button_prompt", pause);
	// Unlocked before the hand appears, because the hand waits for a tap on this button.
	bossButton->UnlockBossButton();
	co_await director.PointLater(director.BossButton());
}

Task<> EnterFirstDungeon(TutorialDirector& director) {
	constexpr const char* Blocker = "dungeon_tutorial";
	director.DisableEscape();
	co_await director.PointAtTab(MenuTabType::Dungeon, HandFlags::FlipVertical);
	const auto list = co_await director.UntilOpened<DungeonListViewController>(Blocker);
	co_await director.PointAt([list] { return list->GetFirstDungeonButton(); });
	const auto selection = co_await director.UntilOpened<PartySelectionPopupViewController>(Blocker);
	co_await director.PointAt(
		{[selection] { return selection->GetBattleButton(); }}, {.flags = {HandFlags::FlipVertical}});
	director.ReleaseHolds();
	// The start of the dungeon normally cancels this delay through the token. Only if the whole
	// timeout passes does the line below report a failure.
	co_await Delay(TutorialDirector::Timeout, director.token());
	throw TutorialInterrupted("the dungeon run did not start");
}

} // namespace SharedLessons

} // namespace critters
