#pragma once

#include "base/records/Members.h"
#include "engine/assets/AssetKey.h"
#include "game/critters/CharacterStat.h"
#include "game/icons/AtlasSprite.h"

// How one stat shows while a battle has changed it.
struct StatVisualData {
	std::string name;
	CharacterStat stat{};
	AtlasSprite statIconAddress;
	AssetKey onGoingVFXPrefab; // loops on the fighter

	bool hasOnGoingVFX() const { return !onGoingVFXPrefab.empty(); }

	void List(Members& m) {
		m("name", name)("stat", stat)("statIconAddress", statIconAddress)("onGoingVFXPrefab", onGoingVFXPrefab);
	}
};

struct StatIconDictionary {
	std::vector<StatVisualData> statsVisualData;

	void List(Members& m) { m("statsVisualData", statsVisualData); }
};
