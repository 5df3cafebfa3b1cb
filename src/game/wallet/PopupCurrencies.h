#pragma once

#include "base/collections/OrderedSet.h"
#include "game/wallet/ItemType.h"

// What a popup shows of the wallet while it is open: one of these sets, or one of its own.
struct PopupCurrencies {
	using Set = OrderedSet<ItemType>;

	inline static const Set NoCurrencies;
	inline static const Set DungeonCurrencies{
		ItemType::HardCurrency, ItemType::DungeonTicket1, ItemType::DungeonTicket2, ItemType::DungeonTicket3};
	inline static const Set SoftCurrencyOnly{ItemType::SoftCurrency};
	inline static const Set HardCurrencyOnly{ItemType::HardCurrency};
	// A set of the caller's own.
	static Set AllCurrencies() {
		return {ItemType::SoftCurrency, ItemType::HardCurrency, ItemType::TamingCharm, ItemType::DungeonTicket1,
			ItemType::DungeonTicket2, ItemType::DungeonTicket3};
	}

	// Of a popup that does not say otherwise. Each start of the game decides whether charms belong to it.
	static const Set& DefaultCurrencies() { return defaultCurrencies; }
	static void ShowCharmsByDefault(bool shown) {
		defaultCurrencies = {ItemType::SoftCurrency, ItemType::HardCurrency};
		if (shown) defaultCurrencies.Add(ItemType::TamingCharm);
	}

private:
	inline static Set defaultCurrencies{ItemType::SoftCurrency, ItemType::HardCurrency, ItemType::TamingCharm};
};
