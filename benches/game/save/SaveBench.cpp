#include "base/Guid.h"
#include "game/critters/CharacterInstance.h"
#include "game/save/InventoryStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/SaveData.h"

#include <benchmark/benchmark.h>

namespace {

std::shared_ptr<CharacterEquipmentInstance> MakeItem() {
	auto item = std::make_shared<CharacterEquipmentInstance>();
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
	for (int i = 0; i < 6; ++i) {
		critter->skills().push_back(std::make_shared<CharacterSkillInstance>(
			"almighty_immunity", std::uint8_t(4 * i), SkillInstanceState::Available, std::uint8_t(1), SkillPool::Base));
	}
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

void Copy(benchmark::State& state) {
	const SaveData save = MakeSave();
	SaveData copy;
	for (auto _ : state) copy.CopyFrom(save);
}
BENCHMARK(Copy)->Name("save/copy")->Unit(benchmark::kMillisecond);

void ToJson(benchmark::State& state) {
	const SaveData save = MakeSave();
	std::size_t size = 0;
	for (auto _ : state) size = save.ToJson().size();
	state.counters["bytes"] = double(size);
}
BENCHMARK(ToJson)->Name("save/json")->Unit(benchmark::kMillisecond);

void FromJson(benchmark::State& state) {
	const std::string text = MakeSave().ToJson();
	for (auto _ : state) SaveData::FromJson(text);
}
BENCHMARK(FromJson)->Name("save/parse")->Unit(benchmark::kMillisecond);

} // namespace
#include "base/RecordPack.h"
void PackIt(benchmark::State& state) {
	const SaveData save = MakeSave();
	std::size_t size = 0;
	for (auto _ : state) {
		std::string bytes;
		for (const auto& [type, storage] : save.storages()) PackValue(type->shape, type->record(*storage), bytes);
		size = bytes.size();
	}
	state.counters["bytes"] = double(size);
}
BENCHMARK(PackIt)->Name("save/pack")->Unit(benchmark::kMillisecond);
