#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/save/DataPersistenceService.h"
#include "game/wallet/ItemType.h"
#include "kit/PreparedSave.h"
#include "velmora/engine/injection/Container.h"

namespace critters {
class CharacterEquipmentInstance;
class CharacterInstance;
} // namespace critters

// Prepares a player's progress in the save before the game reads it. It uses the game's own factories and storages, so
// prepared saves always match the present content and save format.
class SaveBuilder {
public:
	explicit SaveBuilder(Scope& scope) : scope(scope) {}

	void Fill(PreparedSave save);

	void ChooseStarter(int index = 0);
	void FinishLessons();
	// Also unlocks the features that belong to the stage.
	void ReachStage(const AreaIndex& stage);
	void SetAmount(ItemType type, std::int64_t amount);
	// Also adds the critter to the dex, and to the party if there is room. Level and rank are limited to what the
	// species allows.
	CharacterInstance& AddCritter(const std::string& species, int level = 0, int rank = 0);
	// Adds critters of different species with random levels and ranks up to the given ones.
	void AddCritters(int count, int highestLevel, int highestRank);
	// Adds equipment as it drops at the present stage.
	CharacterEquipmentInstance& AddRelic();

	// Access to everything else.
	template<class Storage>
	Storage& Load() {
		return *Get<DataPersistenceService>().Load<Storage>();
	}
	template<class Service>
	Service& Get() {
		return scope.Reference<Service>();
	}

private:
	struct Progress;
	void Advance(const Progress& progress);
	void Grow(CharacterInstance& critter, int level, int rank);
	void NoteInDex(const CharacterInstance& critter);
	void JoinParty(const CharacterInstance& critter);

	Scope& scope;
};
