#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"
#include "game/roster/IRosterReader.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

// Provides the party that is suggested for a dungeon, which never changes.
class IdealPartyPicker final : public IPartyProvider {
public:
	// One unique id per slot; an empty slot has an empty id.
	IdealPartyPicker(const IRosterReader& rosterCache, std::vector<std::string> idealParty)
		: rosterCache(rosterCache), idealParty(std::move(idealParty)) {}

	IEventBinder<>& partyChangedBinder() const override { return neverRaised; }
	std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const override {
		if (index >= std::ssize(idealParty) || idealParty[index].empty()) return nullptr;
		return rosterCache.GetCharacterHandler(idealParty[index]);
	}
	// Only the members who are still in the roster, without gaps.
	Party GetParty() override {
		Party party;
		auto next = party.begin();
		for (std::int32_t i = 0; i < std::ssize(party); ++i) {
			if (auto member = GetPartyMember(i)) *next++ = std::move(member);
		}
		return party;
	}

private:
	const IRosterReader& rosterCache;
	const std::vector<std::string> idealParty;
	mutable BindableEvent<> neverRaised;
};

} // namespace critters
