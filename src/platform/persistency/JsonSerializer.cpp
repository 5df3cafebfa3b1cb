#include "platform/persistency/JsonSerializer.h"

namespace Velmora {

std::string JsonSerializer::Write(const Shape& shape, const void* object) const {
	return WriteValue(shape, object, JsonStyle::Compact);
}

void JsonSerializer::Read(const Shape& shape, void* object, std::string_view bytes) const {
	ReadJsonText(shape, object, bytes);
}

} // namespace Velmora
