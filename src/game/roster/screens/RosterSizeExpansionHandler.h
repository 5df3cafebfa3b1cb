#pragma once

#include "velmora/base/Owned.h"
#include "velmora/base/events/BindToken.h"

#include <cstdint>

namespace critters {

class Economy;
class IBrokerReader;
class IPopup;
class IRosterReader;
class IToastFactory;
class PopupFactory;
class RosterService;

// Offers to expand the roster when it is full. Every screen that is about to add critters calls this first:
//
//     if (expansionHandler.HandleRosterExpansionIfNeeded(popupFactory, 1)) return;
class RosterSizeExpansionHandler final : public Owned {
public:
	RosterSizeExpansionHandler(IRosterReader& rosterCache, const Economy& economy, RosterService& rosterService,
		IBrokerReader& brokerReader, IToastFactory& toastFactory)
		: rosterCache(rosterCache),
		  economy(economy),
		  rosterService(rosterService),
		  brokerReader(brokerReader),
		  toastFactory(toastFactory) {}

	// The maximum number of critters in the roster.
	std::int32_t capacity() const;
	bool HasRoomFor(std::int32_t critters) const { return freeSlots() >= critters; }
	// Returns true when this many critters do not fit. The offer is then open, and the caller has to stop.
	bool HandleRosterExpansionIfNeeded(PopupFactory& popupFactory, std::int32_t requiredSlots);
	// Opens the offer, or shows a message when the roster has reached its maximum size.
	void HandleRosterExpansion(PopupFactory& popupFactory);
	// Reserves a slot for a critter that is in the save already but is added to the cache only after its animation.
	Token ReserveSlot();

private:
	std::int32_t expansionCount() const;
	std::int32_t freeSlots() const;
	void Purchase(std::int32_t offeredAtCount);

	IRosterReader& rosterCache;
	const Economy& economy;
	RosterService& rosterService;
	IBrokerReader& brokerReader;
	IToastFactory& toastFactory;
	std::int32_t reservedSlots = 0;
	std::weak_ptr<IPopup> offer;
};

} // namespace critters
