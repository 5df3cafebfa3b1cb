#pragma once

#include "base/collections/OrderedSet.h"
#include "game/critters/CharacterInfoTabType.h"
#include "game/rules/MenuTabType.h"

#include <vector>

class Members;

// Which tabs the screens have. The configuration service can add tabs, the game itself can replace them.
struct GameViewConfigs {
	std::int32_t profileTtlInSeconds = 3600; // how long another player's profile stays fresh
	OrderedSet<MenuTabType> menuTabs{
		MenuTabType::Shop, MenuTabType::Breed, MenuTabType::Map, MenuTabType::Roster, MenuTabType::Train};
	OrderedSet<CharacterInfoTabType> characterTabs{CharacterInfoTabType::Skills, CharacterInfoTabType::SimpleEquipment};

	void OverrideMenus(const std::vector<MenuTabType>& overrideTabs);
	void OverrideCharacterTabs(const std::vector<CharacterInfoTabType>& overrideTabs);

	void List(Members& m);
};
