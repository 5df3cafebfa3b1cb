#pragma once

#include "velmora/base/Enum.h"

#include <string>
#include <string_view>

namespace velmora {
class Members;
}

namespace critters {

class SaveData;

ENUM_OF(std::uint8_t, CompressionMethod, Undefined, Gzip, Brotli);

// The content of the cloud document: the save's JSON, compressed and Base64-encoded. Any method other than Brotli is
// read as GZip.
class CompressedSaveData {
public:
	CompressedSaveData() = default;
	CompressedSaveData(const SaveData& save, CompressionMethod method);
	SaveData Decompress() const;

	static std::string Zip(std::string_view text, CompressionMethod method);
	static std::string Unzip(std::string_view bytes, CompressionMethod method);

	void List(Members& m);

private:
	CompressionMethod compression{};
	std::string compressedJsonBase64;
};

} // namespace critters
