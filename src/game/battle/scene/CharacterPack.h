#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <array>

namespace critters {

class CharacterWalk;
class SkillText;

// One team in the battle scene, with five spots for fighters. A destroyed fighter leaves an empty spot; a dead one
// keeps its spot until it is destroyed. Fighters learn about their team's skills and defeats from its two events.
class CharacterPack : public Component {
public:
	static constexpr int SpotCount = 5;
	// The spot for each party slot. The leader is the fighter in the first occupied slot.
	static constexpr std::array<int, SpotCount> PackOrder{2, 3, 1, 4, 0};
	using Fighters = std::vector<Ref<CharacterWalk>>;

	std::vector<Ref<Object>> characterPositions;
	// Neither is raised twice in a row for the same fighter.
	BindableEvent<Ref<CharacterWalk>> onCharacterUsedSkill;
	BindableEvent<Ref<CharacterWalk>> onCharacterDefeated;
	// The word over a team that is cleansed together. One over each fighter would cover the next.
	Ref<SkillText> cleanseWord;

	// Indexed by spot.
	const std::array<Ref<CharacterWalk>, SpotCount>& characters() const { return characters_; }
	// Null for an empty or invalid slot.
	CharacterWalk* InSlot(int slot) const;

	// The fighter gives up its former spot. With moveCharacter it also moves there; otherwise it keeps its world
	// position.
	void SetCharacterToSpot(CharacterWalk& characterWalk, int spot, bool moveCharacter);
	void Remove(const CharacterWalk& characterWalk);
	void ClearPackSpots() { characters_ = {}; }
	// -1 if there is none.
	int GetEmptySpot() const;

	bool IsEmpty() const;
	// All fighters that exist, ordered by spot.
	Fighters NonNullCharacters() const;
	CharacterWalk* GetLeadingCharacter() const;
	// The party slot of the fighter, or -1.
	int GetCharacterIndex(const CharacterWalk& characterWalk) const;
	// The last living fighter. Null if there are several, or none.
	CharacterWalk* HasOnlyOneCharacterAlive() const;
	// These compare the battle stats of living fighters. If several are equal, the one on the lowest spot is returned.
	CharacterWalk* GetLowestHealthCharacter() const { return BestAlive(CharacterStat::HP, -1); }
	CharacterWalk* GetHighestHealthCharacter() const { return BestAlive(CharacterStat::HP, 1); }
	CharacterWalk* GetHighestAttackCharacter() const { return BestAlive(CharacterStat::Attack, 1); }

	// Ends the battle for every fighter.
	void OnWaveCleared() const;

	void List(Members& m) override;

private:
	CharacterWalk* BestAlive(CharacterStat stat, float sign) const;

	std::array<Ref<CharacterWalk>, SpotCount> characters_;
};

} // namespace critters
