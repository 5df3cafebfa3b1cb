#pragma once

#include "engine/injection/Container.h"
#include "game/campaign/AreaIndex.h"
#include "game/save/DataPersistenceService.h"
#include "game/wallet/ItemType.h"
#include "kit/PreparedSave.h"

class CharacterEquipmentInstance;
class CharacterInstance;

// Writes a player's progress into the save before the game has read it, through the game's own factories and storages.
// So a prepared save follows the content and the save format wherever they go.
class SaveBuilder {
public:
	explicit SaveBuilder(Scope& scope) : scope(scope) {}

	void Fill(PreparedSave save);

	void ChooseStarter(int index = 0);
	void FinishLessons();
	// With the features that are open by then.
	void ReachStage(const AreaIndex& stage);
	void SetAmount(ItemType type, std::int64_t amount);
	// It is known to the dex and joins the party while there is room. Levels and ranks stay within the species' own.
	CharacterInstance& AddCritter(const std::string& species, int level = 0, int rank = 0);
	// Of different species, with levels and ranks up to these.
	void AddCritters(int count, int highestLevel, int highestRank);
	// As found at the stage reached.
	CharacterEquipmentInstance& AddRelic();

	// For everything else.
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
