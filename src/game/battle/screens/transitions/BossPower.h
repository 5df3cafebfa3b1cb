#pragma once

namespace critters {

// The power of a party that a boss is a match for. Power scores alone do not tell, since a boss fights alone against
// the sum of five. Measured in the played campaign of PacingTest: of 221 bosses who held a party, most fell when its
// power had come within 10 % of this number.
float PowerAgainstParty(float bossPowerScore);

} // namespace critters
