#pragma once

#include "game/save/storages/BaseStorage.h"
#include "game/save/storages/IDex.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

struct CritterDexEntry;

// What the player has discovered about each species.
class CritterDexStorage : public BaseStorage<CritterDexStorage>, public IDex {
public:
	NAMED(CritterDexStorage);

	OrderedMap<std::string, std::shared_ptr<CritterDexEntry>> entries; // by species

	// Creates an empty entry if there is none. So does Captured.
	std::shared_ptr<CritterDexEntry> GetEntry(const std::string& critterId);
	bool Captured(const std::string& characterId, CharacterAge age) override;
	bool HasAnyRewardToCollect() const;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
