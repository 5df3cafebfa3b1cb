#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/critters/CharacterStat.h"

#include <array>

class CharacterWalk;

// One side of the battle: five spots, each of which holds at most one fighter. A destroyed fighter counts as an empty
// spot; a dead one that still lies there is present. Through the team's two events its fighters hear of each other.
class CharacterPack : public Component {
public:
	static constexpr int SpotCount = 5;
	// The spot of each party slot. The first one taken holds the leader.
	static constexpr std::array<int, SpotCount> PackOrder{2, 3, 1, 4, 0};
	using Fighters = std::vector<Ref<CharacterWalk>>;

	std::vector<Ref<Object>> characterPositions;
	// Both tell only of a change: the same fighter twice in a row is announced once.
	BindableEvent<Ref<CharacterWalk>> onCharacterUsedSkill;
	BindableEvent<Ref<CharacterWalk>> onCharacterDefeated;

	// By spot.
	const std::array<Ref<CharacterWalk>, SpotCount>& characters() const { return characters_; }
	// Null for an empty slot, or one that does not exist.
	CharacterWalk* InSlot(int slot) const;

	// The fighter leaves its former spot. Unless it is moved, it stays where it is in the world.
	void SetCharacterToSpot(CharacterWalk& characterWalk, int spot, bool moveCharacter);
	void Remove(const CharacterWalk& characterWalk);
	void ClearPackSpots() { characters_ = {}; }
	// -1 when all are taken.
	int GetEmptySpot() const;

	bool IsEmpty() const;
	// The present fighters, by spot.
	Fighters NonNullCharacters() const;
	CharacterWalk* GetLeadingCharacter() const;
	// Its party slot, or -1.
	int GetCharacterIndex(const CharacterWalk& characterWalk) const;
	// The last one standing; null when there are more, or none.
	CharacterWalk* HasOnlyOneCharacterAlive() const;
	// Among the living, by battle value. Of equals the one on the lowest spot.
	CharacterWalk* GetLowestHealthCharacter() const { return BestAlive(CharacterStat::HP, -1); }
	CharacterWalk* GetHighestHealthCharacter() const { return BestAlive(CharacterStat::HP, 1); }
	CharacterWalk* GetHighestAttackCharacter() const { return BestAlive(CharacterStat::Attack, 1); }

	// Every fighter ends its battle.
	void OnWaveCleared() const;

	void List(Members& m) override;

private:
	CharacterWalk* BestAlive(CharacterStat stat, float sign) const;

	std::array<Ref<CharacterWalk>, SpotCount> characters_;
};
