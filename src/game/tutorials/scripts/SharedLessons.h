#pragma once

#include "game/battle/fighters/CharacterWalk.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/widgets/IClickable.h"

#include "engine/tasks/Task.h"

class BreedingView;
class RosterPopupViewController;
class VirtualGridCellContainer;

// Passages that several tutorials have in common.
namespace SharedLessons {

using Target = TutorialDirector::Target;
using Critter = TutorialDirector::Critter;

// The skill that the tutorials teach to buy, and the level at which it is offered.
constexpr std::uint8_t ThirdSkill = 2;
constexpr std::uint8_t ThirdSkillLevel = 4;

Target Fixed(Ref<IClickable> clickable);
// The cells of a grid that show a critter, in the grid's order.
std::vector<VirtualGridCellContainer*> CritterCells(const Object& grid);
// Whichever cell stands at that position when the hand gets there.
Target CritterCell(Ref<Object> grid, std::size_t position);

// The living enemies.
std::vector<Ref<CharacterWalk>> Enemies();
// The party cannot win the battle that is being fought.
void ForceDefeat();

// Each leads through the button or tab, and ends when the popup is ready.
Task<Ref<PartyManagementPopupView>> OpenPartyManagement(
	TutorialDirector& director, std::string blocker = "wait_for_party_management_popup");
Task<Ref<BreedingView>> OpenNest(TutorialDirector& director);
Task<std::shared_ptr<RosterPopupViewController>> OpenRoster(TutorialDirector& director);

// The targets and then the confirm button, which lies so low that the hand comes from above.
Task<> ChooseAndConfirm(TutorialDirector& director, Ref<PartyManagementPopupView> view, std::vector<Target> targets);
// Puts the first critter from outside the party into it.
Task<> AddToParty(TutorialDirector& director);
// With the weapon slot open: the first relic, the equip button, and out through the tab.
Task<> EquipFirstRelic(TutorialDirector& director, std::shared_ptr<RosterPopupViewController> roster);
Task<> AdmireRelic(TutorialDirector& director, Critter wearer);
// For the critter that is selected. It ends a moment after the purchase.
Task<> BuyThirdSkill(
	TutorialDirector& director, std::shared_ptr<CharacterInfoTabsViewController> infoTabs, Critter critter);
bool HasThirdSkill(const Critter& critter);
// Frees the boss button that a script has blocked, and points at it.
Task<> OfferBoss(TutorialDirector& director, std::shared_ptr<IBossButtonViewController> bossButton, double pause);
// From the tab to the start of the first dungeon's run, which ends the campaign screen and the script with it.
Task<> EnterFirstDungeon(TutorialDirector& director);

} // namespace SharedLessons
