#pragma once

#include "base/Owned.h"
#include "base/events/BindToken.h"

#include <cstdint>

class Economy;
class IBrokerReader;
class IPopup;
class IRosterReader;
class IToastFactory;
class PopupFactory;
class RosterService;

// The one place that offers a larger roster. Every screen that is about to add critters asks here first:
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

	// How many critters the roster holds at most.
	std::int32_t capacity() const;
	// True when so many critters do not fit. The offer is open then, and the caller gives up.
	bool HandleRosterExpansionIfNeeded(PopupFactory& popupFactory, std::int32_t requiredSlots);
	// Opens the offer, or says that the roster cannot grow any more.
	void HandleRosterExpansion(PopupFactory& popupFactory);
	// Keeps a slot for a critter that is in the save already, but joins the cache only after its animation.
	Token ReserveSlot();

private:
	std::int32_t expansionCount() const;
	void Purchase(std::int32_t offeredAtCount);

	IRosterReader& rosterCache;
	const Economy& economy;
	RosterService& rosterService;
	IBrokerReader& brokerReader;
	IToastFactory& toastFactory;
	std::int32_t reservedSlots = 0;
	std::weak_ptr<IPopup> offer;
};
