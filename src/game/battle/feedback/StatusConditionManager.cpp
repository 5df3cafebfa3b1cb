/*
 * Reads both dictionaries once, makes one icon handler per stat entry for all users to share, and
 * answers lookups by scanning the entries.
 */
#include "game/battle/feedback/StatusConditionManager.h"

#include "game/icons/SpriteAddressableHandler.h"
#include "velmora/engine/assets/ShippedData.h"

#include <algorithm>

namespace critters {

namespace {

template<class Entry, class Key>
const Entry* FirstWith(const std::vector<Entry>& entries, Key Entry::* field, Key key) {
	// With duplicate keys the first entry wins. The pointer leads into the vector itself, so it
	// must not outlive the manager that owns the dictionary.
	const auto found = std::ranges::find(entries, key, field);
	return found == entries.end() ? nullptr : &*found;
}

} // namespace

StatusConditionManager::StatusConditionManager()
	: statusConditionDictionary(ReadShipped<StatusConditionDictionary>("StatusConditionDictionary")),
	  statIconDictionary(ReadShipped<StatIconDictionary>("StatsIconDictionary")) {
	for (const StatVisualData& data : statIconDictionary.statsVisualData) {
		const auto icon = Make<SpriteAddressableHandler>(data.statIconAddress);
		// Map and disposables share the handler, so Dispose reaches it without going through the
		// map.
		disposables.Add(icon);
		statsIcons_.Set(data.stat, icon);
	}
}

const StatVisualData* StatusConditionManager::GetStatVisualData(CharacterStat stat) const {
	return FirstWith(statIconDictionary.statsVisualData, &StatVisualData::stat, stat);
}

const StatusConditionData* StatusConditionManager::StatusConditionByType(StatusEffect statusConditionType) const {
	return FirstWith(
		statusConditionDictionary.statusConditionDatas, &StatusConditionData::statusEffect, statusConditionType);
}

} // namespace critters
