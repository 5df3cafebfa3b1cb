/*
 * Parses a shipped JSON file into a record and puts the file's name in front of parse errors.
 */
#include "engine/ShippedData.h"

#include "engine/Assets.h"

void ReadShipped(const Shape& shape, void* value, std::string_view address) {
	const std::string text = Catalogue::Read(address, ".json");
	try {
		ReadJsonText(shape, value, text);
	} catch (const JsonException& error) {
		throw FormatException(std::string(address) + ".json, " + error.message());
	}
}
