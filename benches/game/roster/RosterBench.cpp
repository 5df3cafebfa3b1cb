/*
 * Times one level upgrade through RosterService in a game without screens that holds 300 critters.
 * FillRoster writes straight into the storage and reopens the game. LevelUp fetches its services
 * and records only after that, then repeats the same upgrade by resetting the critter each time.
 */
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/roster/IRosterWriter.h"
#include "game/roster/RosterService.h"
#include "game/save/storages/RosterStorage.h"
#include "kit/GameWithoutScreens.h"

#include <benchmark/benchmark.h>

namespace {

constexpr std::size_t Critters = 300;

// With a full party, whose upgrade hints look at the whole roster after every change.
void FillRoster(GameWithoutScreens& game) {
	RosterStorage& saved = game.Saved<RosterStorage>();
	const auto& species = game.Get<CharacterRepository>().characterInformationList;
	// Critters already saved are kept. With 1 saved and 5 party slots, slots 1 to 4 are filled and
	// slot 0 stays as it is. Species repeat in turn, so their list must not be empty.
	for (std::size_t i = saved.characters.size(); i < Critters; ++i) {
		const auto critter = game.Get<CharacterFactory>().InstantiateCharacter(
			species[i % species.size()]->id, RewardSource::Cheats);
		saved.TryAddCharacter(critter);
		if (i < saved.partyMembers.size()) saved.partyMembers[i] = critter->uniqueId();
	}
	// Far more than the loop can spend, while half the range leaves room for gains without
	// overflow.
	game.SetAmount(ItemType::SoftCurrency, INT64_MAX / 2);
	game.SetAmount(ItemType::XpConsumable1, INT64_MAX / 2);
	game.Reopen();
}

// One treat for the leader: the service, the backend and the comparison of the two.
void LevelUp(benchmark::State& state) {
	GameWithoutScreens game;
	FillRoster(game);
	RosterService& service = game.Get<RosterService>();
	const auto leader = game.Leader();
	const auto shown = game.Get<IRosterWriter>().GetMemberInstance(leader->uniqueId());
	const auto saved = game.Saved<RosterStorage>().characters.At(leader->uniqueId());
	const RosterService::Items treat{{ItemType::XpConsumable1, 1}};
	const Economy& economy = game.Get<Economy>();
	// The gain is tried on a clone, which tells the level to ask for without changing the leader.
	const auto preview = leader->CloneInstance();
	preview->AddXp(economy.ConsumableXpGain(ItemType::XpConsumable1), economy);

	for (auto _ : state) {
		service.UpgradeCharacterLevel(preview->level(), leader, {}, treat);
		// Both records of the leader go back to level 0. Resetting only one would make the two
		// sides differ in the next iteration.
		for (CharacterInstance* record : {shown.get(), saved.get()}) {
			record->SetLevel(0);
			record->SetXp(0);
		}
		// Otherwise the log would grow with the number of iterations.
		game.log.lines.clear();
	}
	// A restart asked for during the loop makes the result an error instead of a time.
	if (!game.restartReason.empty()) state.SkipWithError(game.restartReason.c_str());
}
BENCHMARK(LevelUp)->Name("service/levelup");

} // namespace
