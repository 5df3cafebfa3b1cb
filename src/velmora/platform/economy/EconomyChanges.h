#pragma once

// How the resources of changes to the player's economy begin (see NetworkRequest). Each change is a resource of its
// own, so that none waits for another. What is fetched names those that it shows: a catalogue that missed a purchase
// would put the last piece up for sale again, and a balance would give the money back.
namespace velmora::EconomyChanges {

inline constexpr char Any[] = "economy/";
inline constexpr char Purchase[] = "economy/purchase/";
inline constexpr char Wallet[] = "economy/wallet/";

} // namespace velmora::EconomyChanges
