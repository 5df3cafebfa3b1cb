#pragma once

#include <vector>

// A list of fixed meaning rather than a growing one: reading over a record replaces an Array as a whole, while the
// entries of a std::vector are added to those already there.
template<class T>
class Array : public std::vector<T> {
public:
	using std::vector<T>::vector;
	Array() = default;
	Array(std::vector<T> items) : std::vector<T>(std::move(items)) {}
};
