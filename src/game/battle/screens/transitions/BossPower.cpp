#include "game/battle/screens/transitions/BossPower.h"

#include <algorithm>
#include <cmath>

namespace critters {

namespace {

constexpr float Scale = 10;
constexpr float Exponent = 0.8f;
// The first bosses meet parties that are not complete yet.
constexpr float MaxWeight = 1.6f;

} // namespace

float PowerAgainstParty(float bossPowerScore) {
	return std::min(MaxWeight * bossPowerScore, Scale * std::pow(bossPowerScore, Exponent));
}

} // namespace critters
