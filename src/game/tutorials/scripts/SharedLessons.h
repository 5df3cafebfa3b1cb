#pragma once

#include "game/battle/fighters/CharacterWalk.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class BreedingView;
class RosterPopupViewController;
class VirtualGridCellContainer;

// Steps that several tutorials have in common.
namespace SharedLessons {

using Target = TutorialDirector::Target;
using Critter = TutorialDirector::Critter;

// The skill that tutorials teach to purchase, and the critter level at which it becomes available.
constexpr std::uint8_t ThirdSkill = 2;
constexpr std::uint8_t ThirdSkillLevel = 4;

Target Fixed(Ref<IClickable> clickable);
// The grid's cells that contain a critter, in the order of the grid.
std::vector<VirtualGridCellContainer*> CritterCells(const Object& grid);
// The cell at this position, determined when the hand points at it.
Target CritterCell(Ref<Object> grid, std::size_t position);

// All enemies that are alive.
std::vector<Ref<CharacterWalk>> Enemies();
// Makes the current battle impossible to win.
void ForceDefeat();

// These point at the button or tab, and complete when the popup is open.
Task<Ref<PartyManagementPopupView>> OpenPartyManagement(
	TutorialDirector& director, std::string blocker = "wait_for_party_management_popup");
Task<Ref<BreedingView>> OpenNest(TutorialDirector& director);
// Also waits for the critters' cards.
Task<std::shared_ptr<RosterPopupViewController>> OpenRoster(TutorialDirector& director);

// Points at the targets, then at the confirm button. That is so low on the screen that the hand has to point from
// above.
Task<> ChooseAndConfirm(TutorialDirector& director, Ref<PartyManagementPopupView> view, std::vector<Target> targets);
// Adds the first critter from outside the party.
Task<> AddToParty(TutorialDirector& director);
// Requires that the weapon slot is selected. Equips the first weapon, then closes the popup by its tab.
Task<> EquipFirstWeapon(TutorialDirector& director, std::shared_ptr<RosterPopupViewController> roster);
Task<> AdmireRelic(TutorialDirector& director, Critter wearer);
// For the selected critter. Completes shortly after the purchase.
Task<> BuyThirdSkill(
	TutorialDirector& director, std::shared_ptr<CharacterInfoTabsViewController> infoTabs, Critter critter);
bool HasThirdSkill(const Critter& critter);
// Unblocks the boss button and points at it.
Task<> OfferBoss(TutorialDirector& director, std::shared_ptr<IBossButtonViewController> bossButton, double pause);
// Leads to the start of the first dungeon. That ends the campaign screen and the script with it.
Task<> EnterFirstDungeon(TutorialDirector& director);

} // namespace SharedLessons

} // namespace critters
