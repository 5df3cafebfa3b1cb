#pragma once

#include "game/critters/Gender.h"
#include "game/equipment/CharacterItemEffect.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/EquipmentType.h"
#include "game/rules/Rarity.h"
#include "game/rules/RewardSource.h"
#include "game/rules/SkillPool.h"
#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

// Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, SkillInstanceState, Undefined, Disabled, Locked, AvailableForPurchase, Available);

// Read-only interfaces to saved critters, their skills and their equipment. The mutable records are in
// CharacterInstance.h.

class ICharacterItemEffectInstance {
public:
	virtual ~ICharacterItemEffectInstance() = default;
	virtual CharacterItemEffect effect() const = 0;
	virtual std::uint8_t effectLevel() const = 0;
	virtual bool unlocked() const = 0;
};

class ICharacterEquipmentInstance {
public:
	virtual ~ICharacterEquipmentInstance() = default;
	virtual EquipmentSet::SetEffect set() const = 0;
	virtual const std::string& uniqueId() const = 0;
	virtual const std::string& itemId() const = 0;
	virtual std::uint8_t rank() const = 0;
	virtual std::uint8_t level() const = 0; // upgrade level
	virtual bool isNew() const = 0;
	virtual EquipmentType equipmentType() const = 0;
	virtual CharacterItemEffect mainEffect() const = 0;
	virtual Rarity rarity() const = 0;
	virtual RewardSource source() const = 0;
	// The pointers are valid until this item is changed or destroyed.
	virtual std::vector<const ICharacterItemEffectInstance*> secondaryEffects() const = 0;
};

class ICharacterSkillInstance {
public:
	virtual ~ICharacterSkillInstance() = default;
	virtual const std::string& uniqueId() const = 0;
	virtual const std::string& skillId() const = 0;
	virtual std::uint8_t unlockedLevel() const = 0; // the critter's level at which the skill can be purchased
	virtual std::uint8_t skillRank() const = 0;     // from 0
	virtual SkillInstanceState state() const = 0;
	virtual SkillPool learnedFrom() const = 0;
};

class ICharacterInstance {
public:
	using Equipment = OrderedMap<EquipmentType, std::shared_ptr<ICharacterEquipmentInstance>>;

	virtual ~ICharacterInstance() = default;
	virtual bool starterCharacter() const = 0; // chosen by the player at the start of the game
	virtual const std::string& uniqueId() const = 0;
	virtual const std::string& informationId() const = 0; // the species
	virtual std::uint32_t highestLevel() const = 0;
	virtual std::uint8_t rank() const = 0;
	virtual std::uint8_t level() const = 0; // within the rank
	virtual std::int64_t xp() const = 0;    // since the last level
	virtual Gender gender() const = 0;
	virtual std::uint16_t breedCount() const = 0;
	virtual std::int64_t lastBreed() const = 0; // ticks of a date; 0 means never
	virtual bool isNew() const = 0;
	virtual bool isSeen() const = 0;
	virtual bool isLocked() const = 0; // protected from sacrifice and sale
	virtual RewardSource source() const = 0;
	virtual std::vector<std::shared_ptr<ICharacterSkillInstance>> characterSkills() const = 0;
	// Contains every slot; the value is null if the slot is empty.
	virtual Equipment characterEquipment() const = 0;
};

} // namespace critters
