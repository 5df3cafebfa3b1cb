#pragma once

#include <cstdint>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

// The growth coefficients for critters of one rank.
struct StatsMultiplierData {
	std::int32_t rank = 0;
	float coefA = 1;
	float coefB = 1;
	float coefC = 0;

	void List(Members& m);
};

struct StatsMultiplierDictionary {
	std::vector<StatsMultiplierData> statsMultiplierData;

	void List(Members& m);
};

} // namespace critters
