#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>
#include <bitset>
#include <string>

using Wins = std::bitset<256>;

// Such as " 0-7 9".
inline std::string ToText(const Wins& wins) {
	std::string text;
	for (std::size_t win = 0; win < wins.size(); ++win) {
		if (!wins[win]) continue;
		text += ' ' + std::to_string(win);
		const std::size_t first = win;
		while (win + 1 < wins.size() && wins[win + 1]) ++win;
		if (win > first) text += '-' + std::to_string(win);
	}
	return text.empty() ? " nothing" : text;
}

// How far a game got in a history. Each win brings a critter of its own, so every copy shows which wins it holds.
struct Progress {
	Wins wins;
	AreaIndex stage;           // the furthest
	std::int64_t earnings = 0; // the coins that it has earned by itself

	Progress() = default;
	Progress(const RosterStorage& roster, const PlayerStorage& player, const InventoryStorage& inventory)
		: stage(player.highestAchievedStage), earnings(inventory.GetCurrencyAmount(ItemType::SoftCurrency)) {
		for (const auto& [id, critter] : roster.characters) wins.set(Parse<std::size_t>(id));
	}

	// What the two hold together.
	Progress& operator|=(const Progress& other) {
		wins |= other.wins;
		stage = std::max(stage, other.stage);
		earnings = std::max(earnings, other.earnings);
		return *this;
	}
	friend Progress operator|(Progress one, const Progress& other) { return one |= other; }
};

inline std::string ToText(const Progress& game) {
	return ToText(game.wins) + ", " + game.stage.ToText() + ", " + std::to_string(game.earnings) + " coins";
}
