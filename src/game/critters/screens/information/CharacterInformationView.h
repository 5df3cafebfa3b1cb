#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Label;
}

namespace critters {

class CritterSymbols;
class NewCharacterHandler;
class RankStars;
class RarityTag;

// Describes one critter: name, rarity, level, gender, role, traits and rank. Screens arrange the parts themselves, from
// the templates RarityTag, CritterSymbols and RankStars.
class CharacterInformationView final : public Component {
public:
	void SetCharacter(const NewCharacterHandler& critter);

	void List(Members& m) override;

private:
	Ref<Label> critterName;
	Ref<RarityTag> critterRarity;
	Ref<Label> critterLevel; // optional
	Ref<CritterSymbols> symbols;
	Ref<RankStars> rankStars;
};

// The level and the maximum level of the rank, for example "Lvl 9/20". Shown starting at 1.
std::string LevelText(const NewCharacterHandler& critter);

} // namespace critters
