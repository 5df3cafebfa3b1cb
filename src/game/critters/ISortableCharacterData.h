#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string_view>

namespace critters {

class NewCharacterHandler;

// An entry in a list of critters, with the properties that OptimizedCharacterSorter compares.
class ISortableCharacterData {
public:
	static constexpr std::int32_t UnknownPartyIndex = std::numeric_limits<std::int32_t>::max();

	virtual ~ISortableCharacterData() = default;
	// Null for a consumable.
	virtual const std::shared_ptr<NewCharacterHandler>& character() const = 0;
	// UnknownPartyIndex if the entry has no index of its own.
	virtual std::int32_t partyIndex() const = 0;
	virtual bool isConsumable() const = 0;
	virtual bool isSelected() const = 0;
	virtual bool canRankUp() const = 0;
	virtual std::int32_t rank() const = 0;
	virtual std::int32_t level() const = 0;
	virtual std::int32_t rarity() const = 0;
	virtual std::string_view name() const = 0;
	virtual bool isNewCharacter() const = 0;
	virtual std::string_view uniqueId() const = 0;
};

} // namespace critters
