#pragma once

#include "game/equipment/EquipmentType.h"
#include "kit/TestPlayer.h"

namespace critters {
class CharacterEquipmentInstance;
class EquipmentFactory;
} // namespace critters

class TutorialBot;

// Both play on from wherever the bot is, until every lesson is complete, and expect the tabs to be open then.
void FinishNewFlow(TutorialBot& bot);
void FinishClassicFlow(TutorialBot& bot);

// The flag is not saved, so each start needs it.
void ChooseClassicFlow(SaveBuilder& save);

// For plays in which nobody looks after the party. A defeat that a lesson forces still comes.
void WeakenEnemies();

// One that a boss could have left. It is not in the save yet.
std::shared_ptr<CharacterEquipmentInstance> DrawRelic(
	EquipmentFactory& factory, const std::function<bool(const CharacterEquipmentInstance&)>& fits);
bool SomebodyWears(TutorialBot& bot, EquipmentType slot);
