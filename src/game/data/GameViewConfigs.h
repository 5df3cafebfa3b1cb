#pragma once

#include "game/critters/CharacterInfoTabType.h"
#include "game/rules/MenuTabType.h"
#include "velmora/base/collections/OrderedSet.h"

#include <vector>

namespace velmora {
class Members;
}

namespace critters {

// The tabs of the menu bar and of the critter panel. The configuration service can add tabs; the Override functions
// replace them.
struct GameViewConfigs {
	std::int32_t profileTtlInSeconds = 3600; // how long cached profiles of other players stay fresh
	OrderedSet<MenuTabType> menuTabs{
		MenuTabType::Shop, MenuTabType::Breed, MenuTabType::Map, MenuTabType::Roster, MenuTabType::Train};
	OrderedSet<CharacterInfoTabType> characterTabs{CharacterInfoTabType::Skills, CharacterInfoTabType::SimpleEquipment};

	void OverrideMenus(const std::vector<MenuTabType>& overrideTabs);
	void OverrideCharacterTabs(const std::vector<CharacterInfoTabType>& overrideTabs);
	// The service may list the tabs of a newer version, which this one cannot show.
	void DropUnknownTabs();

	void List(Members& m);
};

} // namespace critters
