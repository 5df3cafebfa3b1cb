/*
 * Keeps the critters by unique id and the party as ids in slots, and describes how both are saved.
 * The party has its own JSON reader and writer, which reach List() through a DescriptorOf
 * specialization. The party only refers to critters by id, so changes to the critter map leave it
 * as it is.
 */
#include "game/save/storages/RosterStorage.h"

#include "game/critters/CharacterInstance.h"

#include <algorithm>

namespace critters {

namespace {

// The party always has five slots. An array of another length in a save is cut or extended, since the storage could not
// be copied otherwise.
bool ReadParty(void* value, const JsonValue& json) {
	// The target is assigned only after the whole array is read, so this return leaves it
	// unchanged.
	if (!json.IsArray()) return false;
	RosterStorage::Party party;
	const std::size_t count = std::min(party.size(), json.size());
	// With five slots, an array of three ids fills slots 0 to 2 and leaves 3 and 4 empty; of seven
	// ids, the last two are dropped.
	for (std::size_t slot = 0; slot < count; ++slot) {
		const JsonValue& id = json.items()[slot];
		if (!id.IsNull()) party[slot] = id.AsText();
	}
	*static_cast<RosterStorage::Party*>(value) = std::move(party);
	return true;
}

void WriteParty(const void* value, JsonValue& json) {
	json = JsonValue::Array();
	for (const std::optional<std::string>& id : *static_cast<const RosterStorage::Party*>(value)) {
		// Empty slots are written as null, not skipped, so that each id returns to the same slot.
		json.Add(id ? JsonValue(*id) : JsonValue());
	}
}

constexpr TypeDescriptor PartyDescriptor = [] {
	auto party = CustomDescriptor<RosterStorage::Party>(nullptr, nullptr, "the unique ids of the party's critters");
	party.readJson = &ReadParty;
	party.writeJson = &WriteParty;
	return party;
}();

} // namespace

} // namespace critters

// Must stand before the first use of the party's descriptor, and outside the critters namespace
// because the template belongs to velmora.
template<>
struct velmora::DescriptorOf<critters::RosterStorage::Party> {
	static constexpr TypeDescriptor descriptor = critters::PartyDescriptor;
};

namespace critters {

std::shared_ptr<ICharacterInstance> RosterStorage::GetCharacter(const std::string& uniqueId) const {
	return characters.ValueOr(uniqueId, nullptr);
}

std::shared_ptr<ICharacterInstance> RosterStorage::RemoveCharacter(const std::string& uniqueId) {
	// Taken before the removal, so the caller still gets the critter; null if the id is unknown.
	std::shared_ptr<ICharacterInstance> removed = GetCharacter(uniqueId);
	characters.Remove(uniqueId);
	return removed;
}

bool RosterStorage::IsCharacterInParty(const std::string& uniqueId) const {
	// An empty slot equals no id, not even an empty string.
	return std::ranges::find(partyMembers, uniqueId) != partyMembers.end();
}

bool RosterStorage::TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) {
	// Copied before the call below, which moves the pointer. The pointer must not be null.
	const std::string uniqueId = characterInstance->uniqueId();
	return characters.TryAdd(uniqueId, std::move(characterInstance));
}

void RosterStorage::List(Members& m) {
	m("LockedPartySlots", lockedPartySlots).Lenient();
	m("Characters", characters)("UnknownCharacters", unknownCharacters)("PartyMembers", partyMembers);
	m("StartingCharacterId", startingCharacterId);
	m("LevelCap", levelCap).Lenient()("RosterExpansions", rosterExpansions).Lenient();
}

} // namespace critters
