#include "velmora/engine/assets/ShippedData.h"

#include "velmora/engine/assets/Assets.h"

namespace velmora {

void ReadShipped(const TypeDescriptor& descriptor, void* value, std::string_view address) {
	const std::string text = Catalogue::Read(address, ".json");
	try {
		ReadJsonText(descriptor, value, text);
	} catch (const JsonException& error) {
		throw FormatException(std::string(address) + ".json, " + error.message());
	}
}

} // namespace velmora
