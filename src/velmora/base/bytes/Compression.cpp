#include "velmora/base/bytes/Compression.h"

#include <brotli/decode.h>
#include <brotli/encode.h>
#include <memory>
#include <zlib.h>

namespace velmora {

static constexpr std::size_t StepBytes = 64 << 10;
// Adding 16 to the window bits makes zlib use the GZip header and trailer.
static constexpr int GZipWindow = 16 + MAX_WBITS;

[[noreturn]] static void ThrowDamaged() { throw CompressionException("the compressed bytes are damaged"); }

static void CheckSize(std::size_t size, std::size_t limit = MaxUncompressedSize) {
	if (size > limit) throw CompressionException("more bytes than may be packed or unpacked at once");
}

std::string CompressBrotli(std::string_view bytes) {
	// Above this quality, compression takes many times as long for a few percent.
	constexpr int quality = 6;
	CheckSize(bytes.size());
	std::size_t size = BrotliEncoderMaxCompressedSize(bytes.size());
	std::string packed(size, '\0');
	if (!BrotliEncoderCompress(quality, BROTLI_DEFAULT_WINDOW, BROTLI_MODE_GENERIC, bytes.size(),
			reinterpret_cast<const std::uint8_t*>(bytes.data()), &size,
			reinterpret_cast<std::uint8_t*>(packed.data()))) {
		throw CompressionException("the bytes cannot be compressed");
	}
	packed.resize(size);
	return packed;
}

std::string DecompressBrotli(std::string_view bytes, std::size_t limit) {
	const std::unique_ptr<BrotliDecoderState, void (*)(BrotliDecoderState*)> decoder(
		BrotliDecoderCreateInstance(nullptr, nullptr, nullptr), BrotliDecoderDestroyInstance);
	std::size_t left = bytes.size();
	const auto* next = reinterpret_cast<const std::uint8_t*>(bytes.data());
	std::string plain;
	BrotliDecoderResult result = BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT;
	while (result == BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT) {
		std::size_t room = 0;
		result = BrotliDecoderDecompressStream(decoder.get(), &left, &next, &room, nullptr, nullptr);
		std::size_t size = 0;
		const std::uint8_t* part = BrotliDecoderTakeOutput(decoder.get(), &size);
		plain.append(reinterpret_cast<const char*>(part), size);
		CheckSize(plain.size(), limit);
	}
	if (result != BROTLI_DECODER_RESULT_SUCCESS || left > 0) ThrowDamaged();
	return plain;
}

std::string CompressGZip(std::string_view bytes) {
	CheckSize(bytes.size());
	z_stream stream{};
	if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GZipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
		throw CompressionException("the bytes cannot be compressed");
	}
	std::string packed(deflateBound(&stream, bytes.size()), '\0');
	stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
	stream.avail_in = static_cast<uInt>(bytes.size());
	stream.next_out = reinterpret_cast<Bytef*>(packed.data());
	stream.avail_out = static_cast<uInt>(packed.size());
	deflate(&stream, Z_FINISH);
	packed.resize(stream.total_out);
	deflateEnd(&stream);
	return packed;
}

std::string DecompressGZip(std::string_view bytes, std::size_t limit) {
	CheckSize(bytes.size());
	z_stream stream{};
	if (inflateInit2(&stream, GZipWindow) != Z_OK) ThrowDamaged();
	const std::unique_ptr<z_stream, int (*)(z_stream*)> cleanup(&stream, inflateEnd);
	stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
	stream.avail_in = static_cast<uInt>(bytes.size());
	std::string plain;
	int result = Z_OK;
	while (result == Z_OK) {
		const std::size_t size = plain.size();
		CheckSize(size, limit);
		plain.resize(size + StepBytes);
		stream.next_out = reinterpret_cast<Bytef*>(plain.data() + size);
		stream.avail_out = StepBytes;
		result = inflate(&stream, Z_NO_FLUSH);
		plain.resize(plain.size() - stream.avail_out);
	}
	if (result != Z_STREAM_END || stream.avail_in > 0) ThrowDamaged();
	return plain;
}

} // namespace velmora
