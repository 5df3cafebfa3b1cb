/*
 * Turns a placement in the store into a fixed text tag, and fails instead of returning an empty
 * one.
 */
#include "game/store/AdsPlacement.h"

#include "velmora/base/Exception.h"

namespace critters {

std::string ToPlacementString(AdsPlacement placement) {
	switch (placement) {
	case AdsPlacement::FreeCharm: return "Store_Charm";
	case AdsPlacement::FreeCoins: return "Store_Coins";
	case AdsPlacement::FreeXpConsumable: return "Store_XpConsumable";
	default: throw ArgumentException("placement: " + NameOf(placement) + " has no advertisement");
	}
}

} // namespace critters
