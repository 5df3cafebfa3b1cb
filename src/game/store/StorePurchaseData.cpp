/*
 * Lists the purchase record and the advertisement counter member by member for the save, with the
 * two optional dates omitted while empty.
 */
#include "game/store/StorePurchaseData.h"

#include "velmora/base/records/Members.h"

namespace critters {

void StorePurchaseData::List(Members& m) {
	m("PurchaseCount", purchaseCount)("CreationDate", creationDate);
	m("LastPurchase", lastPurchase).OmitEmpty()("LastFreeClaim", lastFreeClaim).OmitEmpty();
}

void WatchedAdsCount::List(Members& m) { m("Watched", watched)("FirstWatchedAt", firstWatchedAt); }

} // namespace critters
