#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

// The sets of currencies that the wallet can show while a popup is open. A popup may also define its own.
struct PopupCurrencies {
	using Set = OrderedSet<ItemType>;

	inline static const Set NoCurrencies;
	inline static const Set DungeonCurrencies{
		ItemType::HardCurrency, ItemType::DungeonTicket1, ItemType::DungeonTicket2, ItemType::DungeonTicket3};
	inline static const Set SoftCurrencyOnly{ItemType::SoftCurrency};
	inline static const Set HardCurrencyOnly{ItemType::HardCurrency};
	// Returns a new set, which the caller may change.
	static Set AllCurrencies() {
		return {ItemType::SoftCurrency, ItemType::HardCurrency, ItemType::TamingCharm, ItemType::DungeonTicket1,
			ItemType::DungeonTicket2, ItemType::DungeonTicket3};
	}

	// The set of popups that do not define one. Whether it includes charms is decided when the game starts.
	static const Set& DefaultCurrencies() { return defaultCurrencies; }
	static void ShowCharmsByDefault(bool shown) {
		defaultCurrencies = {ItemType::SoftCurrency, ItemType::HardCurrency};
		if (shown) defaultCurrencies.Add(ItemType::TamingCharm);
	}

private:
	inline static Set defaultCurrencies{ItemType::SoftCurrency, ItemType::HardCurrency, ItemType::TamingCharm};
};

} // namespace critters
