#include "game/save/CompressedSaveData.h"

#include "game/save/SaveData.h"
#include "velmora/base/bytes/Compression.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/records/Members.h"

namespace critters {

CompressedSaveData::CompressedSaveData(const SaveData& save, CompressionMethod method)
	: compression(method), compressedJsonBase64(ToBase64(Zip(save.ToJson(), method))) {}

SaveData CompressedSaveData::Decompress() const {
	return SaveData::FromJson(Unzip(FromBase64(compressedJsonBase64), compression));
}

std::string CompressedSaveData::Zip(std::string_view text, CompressionMethod method) {
	return method == CompressionMethod::Brotli ? CompressBrotli(text) : CompressGZip(text);
}

std::string CompressedSaveData::Unzip(std::string_view bytes, CompressionMethod method) {
	return method == CompressionMethod::Brotli ? DecompressBrotli(bytes) : DecompressGZip(bytes);
}

void CompressedSaveData::List(Members& m) {
	m("Compression", compression)("CompressedJsonBase64", compressedJsonBase64);
}

} // namespace critters
