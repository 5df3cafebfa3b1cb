#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/assets/AssetKey.h"

namespace velmora {
class Members;
}

namespace critters {

ENUM_OF(std::uint8_t, StatusEffect, None, Enrage, Resist);

// The icon and the effect that show a status in battle.
struct StatusConditionData {
	StatusEffect statusEffect{};
	AssetKey statusPrefab;
	AtlasSprite statusIconAddress;

	static std::string StatusConditionName(StatusEffect effect) {
		return effect == StatusEffect::Resist ? "Resist!" : "";
	}

	void List(Members& m);
};

struct StatusConditionDictionary {
	std::vector<StatusConditionData> statusConditionDatas;

	void List(Members& m);
};

} // namespace critters
