#include "game/battle/scene/CharacterPack.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "velmora/engine/scene/Object.h"

#include <algorithm>

namespace critters {

namespace {

// The order of the spots, from the front of the formation to the back.
constexpr std::array<int, CharacterPack::SpotCount> FillOrder{2, 1, 3, 0, 4};

} // namespace

void CharacterPack::List(Members& m) { m("characterPositions", characterPositions); }

CharacterWalk* CharacterPack::InSlot(int slot) const {
	return slot >= 0 && slot < SpotCount ? characters_[PackOrder[slot]].get() : nullptr;
}

void CharacterPack::SetCharacterToSpot(CharacterWalk& characterWalk, int spot, bool moveCharacter) {
	Remove(characterWalk);
	characters_.at(spot) = &characterWalk;
	characterWalk.object().SetParent(characterPositions.at(spot).get());
	if (moveCharacter) characterWalk.object().transform().SetPosition({});
}

void CharacterPack::Remove(const CharacterWalk& characterWalk) {
	for (Ref<CharacterWalk>& fighter : characters_) {
		if (fighter.get() == &characterWalk) fighter = nullptr;
	}
}

int CharacterPack::GetEmptySpot() const {
	for (const int spot : FillOrder) {
		if (!characters_[spot]) return spot;
	}
	return -1;
}

bool CharacterPack::IsEmpty() const { return GetLeadingCharacter() == nullptr; }

CharacterPack::Fighters CharacterPack::NonNullCharacters() const {
	Fighters present;
	for (const Ref<CharacterWalk>& fighter : characters_) {
		if (fighter) present.push_back(fighter);
	}
	return present;
}

CharacterWalk* CharacterPack::GetLeadingCharacter() const {
	for (const int spot : PackOrder) {
		if (characters_[spot]) return characters_[spot].get();
	}
	return nullptr;
}

int CharacterPack::GetCharacterIndex(const CharacterWalk& characterWalk) const {
	for (int slot = 0; slot < SpotCount; ++slot) {
		if (InSlot(slot) == &characterWalk) return slot;
	}
	return -1;
}

CharacterWalk* CharacterPack::HasOnlyOneCharacterAlive() const {
	CharacterWalk* survivor = nullptr;
	for (const Ref<CharacterWalk>& fighter : characters_) {
		if (!IsAlive(fighter)) continue;
		if (survivor) return nullptr;
		survivor = fighter.get();
	}
	return survivor;
}

CharacterWalk* CharacterPack::BestAlive(CharacterStat stat, float sign) const {
	CharacterWalk* best = nullptr;
	for (const Ref<CharacterWalk>& fighter : characters_) {
		if (!IsAlive(fighter)) continue;
		if (!best || sign * fighter->BattleStat(stat) > sign * best->BattleStat(stat)) best = fighter.get();
	}
	return best;
}

void CharacterPack::OnWaveCleared() const {
	for (const Ref<CharacterWalk>& fighter : NonNullCharacters()) fighter->CheckBattleFinish();
}

} // namespace critters
