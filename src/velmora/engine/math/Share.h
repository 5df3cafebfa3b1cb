#pragma once

namespace velmora {

// How much of the whole a value is, such as for the fill of a bar. A share of nothing is 0.
inline float Share(double value, double whole) { return whole > 0 ? static_cast<float>(value / whole) : 0; }

} // namespace velmora
