/*
 * Connects the record functions for JSON to ISerializer: writing uses the compact style, and
 * reading fills an object provided by the caller.
 */
#include "velmora/platform/persistency/JsonSerializer.h"

namespace velmora {

std::string JsonSerializer::Write(const TypeDescriptor& descriptor, const void* object) const {
	return WriteValue(descriptor, object, JsonStyle::Compact);
}

void JsonSerializer::Read(const TypeDescriptor& descriptor, void* object, std::string_view bytes) const {
	ReadJsonText(descriptor, object, bytes);
}

} // namespace velmora
