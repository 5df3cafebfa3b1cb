#pragma once

#include "game/critters/CharacterStat.h"
#include "game/icons/AtlasSprite.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/assets/AssetKey.h"

namespace critters {

// The icon and the effect that show a temporary stat in battle.
struct StatVisualData {
	std::string name;
	CharacterStat stat{};
	AtlasSprite statIconAddress;
	AssetKey onGoingVFXPrefab; // the looping effect on the fighter

	bool hasOnGoingVFX() const { return !onGoingVFXPrefab.empty(); }

	void List(Members& m) {
		m("name", name)("stat", stat)("statIconAddress", statIconAddress)("onGoingVFXPrefab", onGoingVFXPrefab);
	}
};

struct StatIconDictionary {
	std::vector<StatVisualData> statsVisualData;

	void List(Members& m) { m("statsVisualData", statsVisualData); }
};

} // namespace critters
