/*
 * Compresses pixels with libjpeg into a string. Encode checks the size, installs the callbacks and
 * runs Compress, while the library fills a small buffer that Drain appends to the output. An error
 * jumps back into Compress, which returns false, and Encode turns the stored message into an
 * exception outside the library's frames.
 */
#include "velmora/engine/picture/Jpeg.h"

#include "velmora/base/ScopeExit.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <jpeglib.h>
#include <stdexcept>

namespace velmora {

namespace {

constexpr int Channels = 3;

// The library reports errors by a callback that must not return, and exceptions cannot pass through its C frames.
struct Compression {
	jpeg_compress_struct codec{};
	jpeg_error_mgr errors{};
	std::jmp_buf onError{};
	char message[JMSG_LENGTH_MAX]{};
	std::string output;
	jpeg_destination_mgr destination{};
	JOCTET buffer[4096];
};

// A template, because the error callback receives the common codec type and the others the
// compression type; both carry client_data.
template<class Codec>
Compression& Of(Codec* codec) {
	return *static_cast<Compression*>(codec->client_data);
}

void ResetBuffer(j_compress_ptr codec) {
	codec->dest->next_output_byte = Of(codec).buffer;
	codec->dest->free_in_buffer = sizeof(Compression::buffer);
}

void Drain(j_compress_ptr codec, std::size_t count) {
	Of(codec).output.append(reinterpret_cast<const char*>(Of(codec).buffer), count);
	ResetBuffer(codec);
}

// Must run before jpeg_create_compress, which can already report errors. The codec keeps pointers
// into the job, so the job must stay where it is from here on.
void SetCallbacks(Compression& job) {
	job.codec.client_data = &job;
	job.codec.err = jpeg_std_error(&job.errors);
	job.errors.error_exit = [](j_common_ptr codec) {
		codec->err->format_message(codec, Of(codec).message);
		std::longjmp(Of(codec).onError, 1);
	};
	job.destination.init_destination = ResetBuffer;
	job.destination.empty_output_buffer = [](j_compress_ptr codec) -> boolean {
		// The library calls this when the buffer is full, so all of it is taken. At the end only
		// the used part counts: with 1000 bytes free, 3096 are appended.
		Drain(codec, sizeof(Compression::buffer));
		return TRUE;
	};
	job.destination.term_destination = [](j_compress_ptr codec) {
		Drain(codec, sizeof(Compression::buffer) - codec->dest->free_in_buffer);
	};
}

bool Compress(Compression& job, const std::uint8_t* rgb, int width, int height, int quality) {
	// Zero on the first pass, 1 after a jump from error_exit. The jump skips destructors, so this
	// function must not own objects that need them.
	if (setjmp(job.onError)) return false;
	jpeg_compress_struct& codec = job.codec;
	jpeg_create_compress(&codec);
	// Set after creation, because jpeg_create_compress clears the codec except for its error
	// manager and client_data.
	codec.dest = &job.destination;
	codec.image_width = width;
	codec.image_height = height;
	codec.input_components = Channels;
	codec.in_color_space = JCS_RGB;
	jpeg_set_defaults(&codec);
	jpeg_set_quality(&codec, quality, TRUE);
	jpeg_start_compress(&codec, TRUE);
	while (codec.next_scanline < codec.image_height) {
		// The offset is computed as size_t so that large pictures do not overflow int. The library
		// takes a non-const row but only reads it.
		auto* row = const_cast<JSAMPROW>(rgb + std::size_t(codec.next_scanline) * width * Channels);
		jpeg_write_scanlines(&codec, &row, 1);
	}
	jpeg_finish_compress(&codec);
	return true;
}

} // namespace

std::string Jpeg::Encode(std::span<const std::uint8_t> rgb, int width, int height, int quality) {
	if (width < 0 || height < 0 || rgb.size() != std::size_t(width) * height * Channels)
		throw std::runtime_error("The pixels do not fit the size of the JPEG picture");
	Compression job;
	SetCallbacks(job);
	// Stands before Compress so that the codec is released on failure too. The codec starts
	// zeroed, which makes this harmless even if its creation failed.
	const ScopeExit destroy([&job] { jpeg_destroy_compress(&job.codec); });
	if (!Compress(job, rgb.data(), width, height, quality)) throw std::runtime_error(job.message);
	return std::move(job.output);
}

} // namespace velmora
