#pragma once

#include "base/Record.h"

// Reads a record from the JSON file that ships with the game under this address. Throws FileNotFoundException when
// there is none, and FormatException with the file's name, the line and what was expected when it does not fit.
void ReadShipped(const Shape& shape, void* value, std::string_view address);

template<class T>
T ReadShipped(std::string_view address) {
	T value{};
	ReadShipped(ShapeOf<T>::shape, &value, address);
	return value;
}
