#include "game/data/GameViewConfigs.h"

#include "velmora/base/records/Members.h"

namespace critters {

namespace {

template<class Tab>
void DropUnknown(OrderedSet<Tab>& tabs) {
	for (const Tab tab : OrderedSet<Tab>(tabs)) {
		const bool isKnown = !EnumInfoOf<Tab>().FindName(static_cast<std::int64_t>(tab)).empty();
		if (!isKnown || tab == Tab::Undefined) tabs.Remove(tab);
	}
}

} // namespace

void GameViewConfigs::OverrideMenus(const std::vector<MenuTabType>& overrideTabs) {
	menuTabs.Clear();
	for (const MenuTabType tab : overrideTabs) menuTabs.Add(tab);
}

void GameViewConfigs::OverrideCharacterTabs(const std::vector<CharacterInfoTabType>& overrideTabs) {
	characterTabs.Clear();
	for (const CharacterInfoTabType tab : overrideTabs) characterTabs.Add(tab);
}

void GameViewConfigs::DropUnknownTabs() {
	DropUnknown(menuTabs);
	DropUnknown(characterTabs);
}

void GameViewConfigs::List(Members& m) {
	m("ProfileTtlInSeconds", profileTtlInSeconds)("menuTabs", menuTabs)("characterTabs", characterTabs);
}

} // namespace critters
