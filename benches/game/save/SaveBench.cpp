/*
 * Times saving and loading with a large save of 500 critters and 2,000 items. MakeSave builds it
 * in memory, and SaveOnDisk gives each benchmark a folder and the settings shared by writing and
 * reading. Write goes through LocalSaveHandler and times only the call that hands over the
 * snapshot, while Load reads a file written once beforehand.
 */
#include "game/critters/CharacterInstance.h"
#include "game/save/LocalSaveHandler.h"
#include "game/save/SaveFiles.h"
#include "game/save/SaveSettings.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/Guid.h"
#include "velmora/engine/device/Folders.h"

#include <benchmark/benchmark.h>

#include <unistd.h>

#include <filesystem>

namespace {

std::shared_ptr<CharacterEquipmentInstance> MakeItem() {
	auto item = std::make_shared<CharacterEquipmentInstance>();
	// MakeSave files the item under this id, so each item needs its own or it would replace
	// another.
	item->SetUniqueId(Guid::New().ToText());
	for (int i = 0; i < 4; ++i) {
		item->effects().emplace_back(CharacterItemEffect::FlatAttack, std::uint8_t(i), true);
	}
	return item;
}

std::shared_ptr<CharacterInstance> MakeCritter() {
	auto critter = std::make_shared<CharacterInstance>();
	critter->SetUniqueId(Guid::New().ToText());
	critter->SetInformationId("axolotl_camel");
	// Six skills with the numbers 0, 4, 8, 12, 16 and 20, which makes 3,000 skill records in the
	// whole save.
	for (int i = 0; i < 6; ++i) {
		critter->skills().push_back(std::make_shared<CharacterSkillInstance>(
			"almighty_immunity", std::uint8_t(4 * i), SkillInstanceState::Available, std::uint8_t(1), SkillPool::Base));
	}
	// Each real slot is set, though to null, so the critter wears nothing.
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot != EquipmentType::Undefined) critter->items().Set(slot, nullptr);
	}
	return critter;
}

SaveData MakeSave() {
	SaveData save;
	for (int i = 0; i < 500; ++i) {
		save.Get<RosterStorage>()->TryAddCharacter(MakeCritter());
	}
	for (int i = 0; i < 2000; ++i) {
		auto item = MakeItem();
		save.Get<InventoryStorage>()->equipments.Set(item->uniqueId(), item);
	}
	return save;
}

// Files of a folder that goes with the process.
class SaveOnDisk {
public:
	SaveOnDisk() {
		// Folders::Use changes what the whole process sees as its folders, so this must run before
		// a save handler is made.
		Folders::Use(std::make_shared<Folders>(Folders::In(folder)));
		Folders::Current().Create();
	}
	~SaveOnDisk() { std::filesystem::remove_all(folder); }

	const SaveSettings settings{"Tq7WmZbK4vNs8PhLe2YdRc5GuXa9JfHo", "qHwTnBvLcXmRkZpD", {}};
	// The process id keeps two runs at the same time out of each other's files.
	const std::string folder = std::filesystem::temp_directory_path() / ("save-bench-" + std::to_string(::getpid()));
};

// What a write costs the main thread. The worker's part is not counted.
void Write(benchmark::State& state) {
	// Declared before the handler and so destroyed after it: the folder is removed only when the
	// handler has gone.
	const SaveOnDisk disk;
	const auto handler = Make<LocalSaveHandler>(
		"p1", std::make_shared<VersionHandler>(VersionHandler::Patches()), disk.settings);
	const SaveData save = MakeSave();
	for (auto _ : state) {
		// Building the snapshot belongs to the measured time, as it happens on the calling thread.
		handler->Save(std::make_shared<SaveSnapshot>(save));
		state.PauseTiming();
		// Each save is finished before the next begins, so no timed call meets work left over from
		// the last one.
		handler->FinishSaving();
		state.ResumeTiming();
	}
}
BENCHMARK(Write)->Name("save/write")->Unit(benchmark::kMillisecond);

// From the file to the save in memory.
void Load(benchmark::State& state) {
	const SaveOnDisk disk;
	SaveFiles(disk.folder, disk.settings).Write(MakeSave());
	for (auto _ : state) {
		// A new SaveFiles in each iteration keeps no state from the load before.
		benchmark::DoNotOptimize(SaveFiles(disk.folder, disk.settings).LoadData());
	}
}
BENCHMARK(Load)->Name("save/load")->Unit(benchmark::kMillisecond);

} // namespace
