#pragma once

#include "game/battle/feedback/StatIconDictionary.h"
#include "game/battle/feedback/StatusConditionData.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/Disposables.h"

namespace critters {

class IAsyncSpriteProvider;

// Provides how temporary stats and statuses are shown in battle: the icons for health bars, which are loaded once for
// all of them, and the data of the looping effects.
class StatusConditionManager final : public Owned, public IDisposable {
public:
	using StatIcons = OrderedMap<CharacterStat, std::shared_ptr<IAsyncSpriteProvider>>;
	using EffectIcons = OrderedMap<StatusEffect, std::shared_ptr<IAsyncSpriteProvider>>;

	// Loads both dictionaries from the game's data.
	StatusConditionManager();

	const StatIcons& statsIcons() const { return statsIcons_; }
	const EffectIcons& effectsIcons() const { return effectsIcons_; }
	// Null if there is no entry.
	const StatVisualData* GetStatVisualData(CharacterStat stat) const;
	const StatusConditionData* StatusConditionByType(StatusEffect statusConditionType) const;

	void Dispose() override { disposables.Dispose(); }

private:
	const StatusConditionDictionary statusConditionDictionary;
	const StatIconDictionary statIconDictionary;
	StatIcons statsIcons_;
	EffectIcons effectsIcons_;
	Disposables disposables;
};

} // namespace critters
