#pragma once

#include "velmora/base/json/Json.h"
#include "velmora/engine/device/FileStream.h"

namespace velmora::Playtests {

// Writes the data records of a recording's frames to a JSON file of the form {"data": [...]}, which is valid only after
// Close. Failures are thrown as FileException.
class FrameDataFile {
public:
	// Throws when the file already exists.
	explicit FrameDataFile(const std::string& path);

	void Append(const JsonValue& record);
	void Close();

private:
	FileStream file;
	std::string buffer = "{\n  \"data\": [";
	bool isEmpty = true;
};

} // namespace velmora::Playtests
