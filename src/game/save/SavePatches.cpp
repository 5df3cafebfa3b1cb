/*
 * Defines the migration steps of the save and hands them out through SavePatches. VersionHandler
 * runs those above the save's schema version in ascending order and records each step's version
 * after it. A save at 0.20.0 thus skips the first patch, passes 0.21.0 unchanged and then gets its
 * feature unlocks from its tutorial progress in 0.25.0.
 */
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/SaveData.h"
#include "game/save/VersionHandler.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/TutorialStorage.h"

namespace critters {

namespace {

// Saves of older versions are incompatible.
class Version_0_15_0_Patch : public IVersionPatch {
public:
	Version version() const override { return {0, 15, 0}; }
	// Must agree with emptiesSave, from which VersionHandler::Empties foretells the wipe without
	// running the patch.
	void Migrate(SaveData& save) override { save.Wipe(); }
	bool emptiesSave() const override { return true; }
};

class Version_0_21_0_Patch : public IVersionPatch {
public:
	Version version() const override { return {0, 21, 0}; }
	// Changes no data, but VersionHandler still raises the schema version to 0.21.0 after it.
	void Migrate(SaveData&) override {}
};

// Since this version features are unlocked by stage. Those that tutorials had already unlocked stay unlocked.
class Version_0_25_0_Patch : public IVersionPatch {
public:
	Version version() const override { return {0, 25, 0}; }

	void Migrate(SaveData& save) override {
		// Get must yield both storages, since the results are dereferenced at once. The set is
		// passed by reference, so unlocks land directly in the save.
		MigrateTutorialProgressToFeatureUnlocks(
			*save.Get<TutorialStorage>(), save.Get<FeaturesUnlockStorage>()->unlockedFeatures);
		// This value is not part of the SaveData, and it is reset whichever way the unlocking
		// went.
		LocalPersistenceDevice::SetBool("dungeon_speed_up", false);
	}

private:
	static void Log(std::string_view message) {
		AppLogger::Debug(std::string("[Version_0_25_0_Patch] ").append(message), "Migrate");
	}

	static void MigrateTutorialProgressToFeatureUnlocks(
		const TutorialStorage& tutorials, OrderedSet<FeatureType>& unlocked) {
		// A set with even one feature is taken as already migrated and stays as it is, so the
		// tutorials are not consulted.
		if (!unlocked.empty()) return Log("FeaturesUnlockStorage already populated, skipping migration");
		// Completing the FTUE is enough for both features, whatever the single tutorial flags say.
		if (tutorials.ftueCompleted) {
			Log("FTUE completed, unlocking all features");
			unlocked.Add(FeatureType::Dungeons);
			unlocked.Add(FeatureType::Breeding);
			return;
		}
		MigrateDungeonFeatureUnlock(tutorials, unlocked);
		MigrateBreedingFeatureUnlock(tutorials, unlocked);
	}

	static void MigrateDungeonFeatureUnlock(const TutorialStorage& tutorials, OrderedSet<FeatureType>& unlocked) {
		// A tutorial without an entry reads as 0. Either the completed intro or a played free
		// dungeon is enough; the branches differ only in the log message.
		if (tutorials.tutorials.ValueOr("Area2DungeonIntro", 0) == TutorialStorage::Completed) {
			Log("Area2DungeonIntro tutorial completed, unlocking Dungeons feature");
		} else if (tutorials.freeDungeonPlayed) {
			Log("FreeDungeonPlayed flag set, unlocking Dungeons feature");
		} else {
			return;
		}
		unlocked.Add(FeatureType::Dungeons);
	}

	static void MigrateBreedingFeatureUnlock(const TutorialStorage& tutorials, OrderedSet<FeatureType>& unlocked) {
		if (!tutorials.freeBreeded) return;
		Log("FreeBreeded flag set, unlocking Breeding feature");
		unlocked.Add(FeatureType::Breeding);
	}
};

} // namespace

VersionHandler::Patches SavePatches() {
	VersionHandler::Patches patches;
	// The order here is free, as VersionHandler sorts the patches by version.
	patches.push_back(std::make_unique<Version_0_15_0_Patch>());
	patches.push_back(std::make_unique<Version_0_21_0_Patch>());
	patches.push_back(std::make_unique<Version_0_25_0_Patch>());
	return patches;
}

} // namespace critters
