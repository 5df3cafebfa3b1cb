#pragma once

#include "base/json/Json.h"
#include "engine/device/FileStream.h"

namespace Velmora::Playtests {

// Streams the records of a recording's frames into one JSON file: {"data": [...]}. It is valid JSON only once closed.
// Failures are thrown as FileException.
class FrameDataFile {
public:
	// Never replaces a file.
	explicit FrameDataFile(const std::string& path);

	void Append(const JsonValue& record);
	void Close();

private:
	FileStream file;
	std::string buffer = "{\n  \"data\": [";
	bool isEmpty = true;
};

} // namespace Velmora::Playtests
