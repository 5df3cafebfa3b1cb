#pragma once

#include "velmora/base/records/Record.h"

namespace velmora {

// Reads a record from the JSON file that ships with the game under this address. Throws FileNotFoundException when
// there is none, and FormatException with the file's name, the line and what was expected when it does not fit.
void ReadShipped(const TypeDescriptor& descriptor, void* value, std::string_view address);

template<class T>
T ReadShipped(std::string_view address) {
	T value{};
	ReadShipped(DescriptorOf<T>::descriptor, &value, address);
	return value;
}

} // namespace velmora
