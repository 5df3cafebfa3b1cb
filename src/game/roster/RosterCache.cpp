/*
 * Keeps the roster in memory and tells listeners when it changes. Each critter has an instance and
 * a handler, held in two maps under the same id, and CreateMember and DropMember keep these maps
 * in step. The party is a fixed array of ids in which an empty string is a free slot, and the
 * handlers are looked up from it when needed. SetCache loads all this from the save and must run
 * before a critter is added, because it supplies the factory for the handlers. SetParty moves
 * critters between the party and healing.
 */
#include "game/roster/RosterCache.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/Exception.h"

#include <algorithm>

namespace critters {

RosterCache::RosterCache() {
	DisposeWithCache(rosterMembersChanged, partyMembersChanged, charactersHealed_, characterAdded, characterUpgraded);
	DisposeWithCache(levelCap_, lockedPartySlots, rosterExpansions);
}

RosterCache::~RosterCache() = default;

void RosterCache::Dispose() {
	BaseCache::Dispose();
	// Handlers come and go with the roster, so they are not among the objects registered in the
	// constructor and need their own disposal.
	DisposeMembers();
}

// Leaves the disposed handlers in the map. SetCache therefore clears it right afterwards.
void RosterCache::DisposeMembers() {
	for (const auto& [uniqueId, member] : rosterMembers) member->Dispose();
}

// The factory has to be set before CreateMember uses it, and the members must exist before
// LoadParty looks up their handlers.
void RosterCache::SetCache(const CharacterFactory& factory, const RosterStorage& rosterStorage) {
	characterFactory = &factory;
	DisposeMembers();
	rosterMembers.Clear();
	characterInstances.Clear();
	for (const auto& [uniqueId, character] : rosterStorage.characters) CreateMember(character);
	LoadParty(rosterStorage);
	SetLockedPartySlots(rosterStorage.lockedPartySlots);
	rosterExpansions.Set(rosterStorage.rosterExpansions);
	SetLevelCap(rosterStorage.levelCap);
	startingCharacterId = rosterStorage.startingCharacterId.value_or("");
}

// Returns false for an id that is already present, and keeps the existing handler and instance.
bool RosterCache::CreateMember(const std::shared_ptr<CharacterInstance>& characterInstance) {
	const std::string& uniqueId = characterInstance->uniqueId();
	if (rosterMembers.Contains(uniqueId)) return false;
	rosterMembers.Set(uniqueId, characterFactory->CreateCharacterHandlerFromInstance(characterInstance));
	characterInstances.Set(uniqueId, characterInstance);
	return true;
}

void RosterCache::LoadParty(const RosterStorage& rosterStorage) {
	PartyIds ids;
	for (std::size_t i = 0; i < ids.size(); ++i) ids[i] = rosterStorage.partyMembers[i].value_or("");
	const bool changed = ids != party;
	party = ids;
	// Runs even if the ids are the same as before, because SetCache has just made new handlers
	// that are not checking yet.
	for (const auto& id : party) {
		if (const auto member = GetCharacterHandler(id)) member->upgradeHints().StartCheckingNotifications();
	}
	if (!changed) return;
	RememberPartyLeader();
	partyMembersChanged.Trigger();
}

// The loading screen shows the party leader at the next start.
void RosterCache::RememberPartyLeader() const {
	// With no leader in the first slot, the sprite remembered earlier stays.
	if (const auto leader = GetCharacterHandler(party[0])) {
		LocalPersistencePlayer::SetPartyLeaderSprite(leader->SpriteByAge(leader->age()).address);
	}
}

void RosterCache::SetParty(const std::vector<std::string>& membersUniqueIds) {
	PartyIds ids;
	// Must precede the copy, which writes into an array of fixed size. Empty ids count towards the
	// size here too.
	if (membersUniqueIds.size() > ids.size()) throw ArgumentException("Party size exceeds maximum party size");
	// Skipping the empty ids closes the gaps: "a", "", "b" becomes "a", "b" and then free slots.
	std::ranges::copy_if(membersUniqueIds, ids.begin(), [](const std::string& id) { return !id.empty(); });
	if (ids == party) return;

	// All old members go to healing first and the new ones are taken out afterwards. A critter
	// that stays in the party passes through both loops and ends up outside healing, with its
	// hints being checked.
	for (const auto& id : party) {
		if (const auto member = GetCharacterHandler(id)) {
			healing.Add(member);
			member->upgradeHints().StopCheckingNotifications();
		}
	}
	party = ids;
	for (const auto& id : party) {
		if (const auto member = GetCharacterHandler(id)) {
			healing.Remove(member);
			member->upgradeHints().StartCheckingNotifications();
		}
	}
	partyMembersChanged.Trigger();
}

std::shared_ptr<NewCharacterHandler> RosterCache::GetCharacterHandler(const std::string& uniqueId) const {
	return rosterMembers.ValueOr(uniqueId, nullptr);
}

std::shared_ptr<NewCharacterHandler> RosterCache::GetPartyMember(std::int32_t index) const {
	// at throws for an index outside the party, and a negative one becomes a huge number in the
	// cast, so it throws as well.
	return GetCharacterHandler(party.at(static_cast<std::size_t>(index)));
}

RosterCache::Party RosterCache::GetParty() {
	// If every slot is free, the first critter of the roster takes the first slot and stays there
	// for later calls.
	if (GetActivePartySize() == 0 && !rosterMembers.empty()) party[0] = rosterMembers.begin()->key;
	Party members;
	std::ranges::transform(party, members.begin(), [this](const std::string& id) { return GetCharacterHandler(id); });
	return members;
}

std::int32_t RosterCache::GetActivePartySize() const {
	return static_cast<std::int32_t>(std::ranges::count_if(party, [](const std::string& id) { return !id.empty(); }));
}

bool RosterCache::CharacterIsInParty(const std::string& uniqueId) const { return CharacterPartyIndex(uniqueId) >= 0; }

std::int32_t RosterCache::CharacterPartyIndex(const std::string& uniqueId) const {
	const auto found = std::ranges::find(party, uniqueId);
	return found == party.end() ? -1 : static_cast<std::int32_t>(found - party.begin());
}

std::vector<std::shared_ptr<NewCharacterHandler>> RosterCache::GetNonPartyRosterMembers(
	const NewCharacterHandler* character) const {
	// Runs for each party member on every change of the roster, so it compares pointers instead of ids.
	std::vector<const NewCharacterHandler*> excluded{character};
	// A free slot adds a null pointer, as does a null character. Neither matches a roster member,
	// so they exclude nobody.
	for (const std::string& id : party) excluded.push_back(GetCharacterHandler(id).get());
	std::vector<std::shared_ptr<NewCharacterHandler>> others;
	others.reserve(rosterMembers.size());
	for (const auto& [uniqueId, member] : rosterMembers) {
		if (std::ranges::find(excluded, member.get()) == excluded.end()) others.push_back(member);
	}
	return others;
}

// Picks the lowest level, and among equals the highest rank. Of level 3 rank 1, level 3 rank 2 and
// level 5 rank 4, the second wins. Critters at their maximum level are passed over, and null means
// that there is no other.
std::shared_ptr<NewCharacterHandler> RosterCache::GetAnyAvailableCharacterToLevelUp() const {
	std::shared_ptr<NewCharacterHandler> best;
	for (const auto& [uniqueId, member] : rosterMembers) {
		if (member->level() >= member->maxLevel()) continue;
		const bool isBetter = !best || member->level() < best->level() ||
			(member->level() == best->level() && member->rank() > best->rank());
		if (isBetter) best = member;
	}
	return best;
}

// Takes the first match in the order of the map, not the best one. Null if every critter has
// reached the target rank.
std::shared_ptr<NewCharacterHandler> RosterCache::GetAnyAvailableCharacterToRankUp(std::int32_t targetRank) const {
	for (const auto& [uniqueId, member] : rosterMembers) {
		if (member->rank() < targetRank) return member;
	}
	return nullptr;
}

// Keeps the present members in their slots and fills the free ones with the strongest critters
// from outside. With A in the first of three usable slots and others scoring 50 and 80, the result
// is A, 80, 50. Only proposes a party; the current one is unchanged.
RosterCache::PartyIds RosterCache::GetBestParty() const {
	auto candidates = GetNonPartyRosterMembers(nullptr);
	std::ranges::stable_sort(
		candidates, std::greater(), [](const auto& member) { return member->powerScore().value(); });
	auto next = candidates.begin();
	PartyIds best;
	// The locked slots are the last ones. min keeps the unsigned subtraction from wrapping around
	// if more slots are locked than exist.
	const std::size_t usableSlots = best.size() - std::min<std::size_t>(lockedPartySlots.value(), best.size());
	for (std::size_t i = 0; i < usableSlots; ++i) {
		if (!party[i].empty())
			best[i] = party[i];
		else if (next != candidates.end())
			best[i] = (*next++)->uniqueId();
	}
	return best;
}

std::shared_ptr<ICharacterInstance> RosterCache::GetCharacter(const std::string& uniqueId) const {
	return GetMemberInstance(uniqueId);
}

std::shared_ptr<CharacterInstance> RosterCache::GetMemberInstance(const std::string& characterUniqueId) const {
	return characterInstances.ValueOr(characterUniqueId, nullptr);
}

std::shared_ptr<ICharacterInstance> RosterCache::RemoveCharacter(const std::string& uniqueId) {
	// An unknown id gives null and raises no event.
	const auto removed = DropMember(uniqueId);
	if (removed) rosterMembersChanged.Trigger();
	return removed;
}

std::vector<std::pair<std::string, std::uint8_t>> RosterCache::RemoveManyMembers(
	const std::vector<std::string>& uniqueIds) {
	// Kept for the comparison below, which tells whether any party slot was emptied.
	const PartyIds oldParty = party;
	std::vector<std::pair<std::string, std::uint8_t>> removed;
	for (const std::string& id : uniqueIds) {
		if (const auto critter = DropMember(id)) removed.emplace_back(critter->informationId(), critter->level());
		std::ranges::replace(party, id, std::string());
	}
	if (!removed.empty()) rosterMembersChanged.Trigger();
	if (party != oldParty) {
		SetParty({party.begin(), party.end()}); // closes the gaps
		// SetParty returns early if the emptied slots were at the end and left no gap, so the
		// event is raised here.
		partyMembersChanged.Trigger();
	}
	return removed;
}

std::vector<std::pair<std::string, std::uint8_t>> RosterCache::RemoveManyMembers(
	const std::vector<std::shared_ptr<ICharacterInstance>>& characters) {
	std::vector<std::string> uniqueIds;
	for (const auto& character : characters) uniqueIds.push_back(character->uniqueId());
	return RemoveManyMembers(uniqueIds);
}

std::shared_ptr<CharacterInstance> RosterCache::DropMember(const std::string& uniqueId) {
	const auto removed = GetMemberInstance(uniqueId);
	if (!removed) return nullptr;
	// The handler is fetched before its map entry goes, because it is still needed for Dispose.
	const auto member = GetCharacterHandler(uniqueId);
	healing.Remove(member);
	rosterMembers.Remove(uniqueId);
	characterInstances.Remove(removed->uniqueId());
	member->Dispose();
	return removed;
}

// For a known id characterAdded keeps its value, but rosterMembersChanged is raised in both cases.
bool RosterCache::TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) {
	const bool isAdded = CreateMember(characterInstance);
	if (isAdded) characterAdded.Set(characterInstance->uniqueId());
	rosterMembersChanged.Trigger();
	return isAdded;
}

RosterCache::Instances RosterCache::GetPartyMembersInstances() const {
	return GetMembersInstances({party.begin(), party.end()});
}

// Unknown ids and free slots are skipped, so the result can be shorter than the list and positions
// need not match.
RosterCache::Instances RosterCache::GetMembersInstances(const std::vector<std::string>& uniqueIds) const {
	Instances instances;
	for (const auto& id : uniqueIds) {
		if (const auto instance = GetMemberInstance(id)) instances.push_back(instance);
	}
	return instances;
}

void RosterCache::MarkCharacterAsSeen(const std::string& characterUniqueId) {
	if (const auto instance = GetMemberInstance(characterUniqueId)) instance->SetNew(false);
}

// Goes through the whole roster even after the first hit, since each badge has to be cleared. The
// old state is read before it is overwritten.
bool RosterCache::RemoveCrittersNewBadge() {
	bool anyWasNew = false;
	for (const auto& [uniqueId, instance] : characterInstances) {
		anyWasNew = anyWasNew || instance->isNew();
		instance->SetNew(false);
	}
	return anyWasNew;
}

// The instance and the handler each hold the locked state, so both are set here. The id must
// belong to a roster member, as the handler is used without a null check.
void RosterCache::SetCharacterLocked(const std::string& characterUniqueId, bool isLocked) {
	characterInstances.At(characterUniqueId)->SetLocked(isLocked);
	GetCharacterHandler(characterUniqueId)->lockedState().Set(isLocked);
}

} // namespace critters
