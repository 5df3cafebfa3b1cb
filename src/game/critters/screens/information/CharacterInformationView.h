#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class CritterSymbols;
class Label;
class NewCharacterHandler;
class RankStars;
class RarityTag;

// Describes one critter: name, rarity, level, gender, role, traits and rank. A screen lays the parts out as it likes,
// from the templates RarityTag, CritterSymbols and RankStars, and names them here.
class CharacterInformationView final : public Component {
public:
	void SetCharacter(const NewCharacterHandler& critter);

	void List(Members& m) override;

private:
	Ref<Label> critterName;
	Ref<RarityTag> critterRarity;
	Ref<Label> critterLevel; // may be left out
	Ref<CritterSymbols> symbols;
	Ref<RankStars> rankStars;
};

// "Lvl 9/20": its level and the highest of its rank, counted from 1.
std::string LevelText(const NewCharacterHandler& critter);
