#include "game/data/GameViewConfigs.h"

#include "velmora/base/records/Members.h"

namespace critters {

void GameViewConfigs::OverrideMenus(const std::vector<MenuTabType>& overrideTabs) {
	menuTabs.Clear();
	for (const MenuTabType tab : overrideTabs) menuTabs.Add(tab);
}

void GameViewConfigs::OverrideCharacterTabs(const std::vector<CharacterInfoTabType>& overrideTabs) {
	characterTabs.Clear();
	for (const CharacterInfoTabType tab : overrideTabs) characterTabs.Add(tab);
}

void GameViewConfigs::List(Members& m) {
	m("ProfileTtlInSeconds", profileTtlInSeconds)("menuTabs", menuTabs)("characterTabs", characterTabs);
}

} // namespace critters
