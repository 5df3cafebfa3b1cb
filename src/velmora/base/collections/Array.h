#pragma once

#include <vector>

namespace velmora {

// A std::vector that deserializes differently: populating an existing record replaces an Array as a whole, while it
// appends to a plain std::vector.
template<class T>
class Array : public std::vector<T> {
public:
	using std::vector<T>::vector;
	Array() = default;
	Array(std::vector<T> items) : std::vector<T>(std::move(items)) {}
};

} // namespace velmora
