/*
 * Decodes a video held in memory with FFmpeg, one RGBA picture per call, and starts over at the
 * end. The constructor opens the container and codec; NextFrame feeds packets to the codec until a
 * frame comes out, then scales it to the requested size. State owns the bytes, the libraries and
 * the FFmpeg objects, whose functions are looked up by name. Failed checks throw a
 * FormatException.
 */
#include "velmora/platform/popuppages/renderer/VideoDecoder.h"

#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace velmora::Popups {

namespace {

// A macro, since both the name and the type of the function are needed.
#define LOADED(function) reinterpret_cast<decltype(&function)>(libraries.FindFunction(#function))

constexpr int BufferSize = 4096;
constexpr std::int64_t MaxPixels = 4096 * 4096;
constexpr double DefaultFrameDuration = 1.0 / 30;

void Check(bool succeeded) {
	if (!succeeded) throw FormatException("The video cannot be decoded.");
}

} // namespace

struct VideoDecoder::State {
	State(std::string bytes, const VideoLibraries::Files& files) : libraries(files), bytes(std::move(bytes)) {}

	// Must be declared before packet and frame, whose initialisers already look up functions in
	// it.
	const VideoLibraries libraries;
	const std::string bytes;
	std::size_t position = 0;
	AVIOContext* input = nullptr;
	AVFormatContext* format = nullptr;
	AVCodecContext* codec = nullptr;
	AVPacket* packet = LOADED(av_packet_alloc)();
	AVFrame* frame = LOADED(av_frame_alloc)();
	SwsContext* scaler = nullptr;
	int stream = -1;

	~State() {
		Close();
		LOADED(sws_freeContext)(scaler);
		LOADED(av_frame_free)(&frame);
		LOADED(av_packet_free)(&packet);
	}

	static int Read(void* self, std::uint8_t* target, int count) {
		State& state = *static_cast<State*>(self);
		// Copies fewer bytes near the end and none at the end, which FFmpeg expects to be reported
		// as AVERROR_EOF instead of 0.
		const std::size_t copied = state.bytes.copy(reinterpret_cast<char*>(target), count, state.position);
		state.position += copied;
		return copied > 0 ? static_cast<int>(copied) : AVERROR_EOF;
	}

	static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
		State& state = *static_cast<State*>(self);
		// A query for the total size, which must not move the position.
		if (whence & AVSEEK_SIZE) return std::ssize(state.bytes);
		// The end itself is a valid target. Anything beyond is refused, since std::string::copy in
		// Read would throw.
		if ((whence & ~AVSEEK_FORCE) != SEEK_SET || offset < 0 || offset > std::ssize(state.bytes)) return -1;
		state.position = offset;
		return offset;
	}

	void Open() {
		position = 0;
		auto* buffer = static_cast<unsigned char*>(LOADED(av_malloc)(BufferSize));
		input = LOADED(avio_alloc_context)(buffer, BufferSize, 0, this, &Read, nullptr, &Seek);
		format = LOADED(avformat_alloc_context)();
		// With its own input set beforehand, FFmpeg reads through the callbacks above.
		format->pb = input;
		// Other formats include playlists, which could reference arbitrary files and URLs.
		format->format_whitelist = LOADED(av_strdup)("mp4,webm,gif");
		// On failure FFmpeg frees the context and sets the pointer to null, so Close can still run
		// afterwards.
		Check(LOADED(avformat_open_input)(&format, "", nullptr, nullptr) >= 0);
		ProbeStreams();
		const AVCodec* decoder = nullptr;
		stream = LOADED(av_find_best_stream)(format, AVMEDIA_TYPE_VIDEO, -1, -1, &decoder, 0);
		Check(stream >= 0);
		codec = LOADED(avcodec_alloc_context3)(decoder);
		Check(LOADED(avcodec_parameters_to_context)(codec, format->streams[stream]->codecpar) >= 0);
		codec->max_pixels = MaxPixels;
		Check(LOADED(avcodec_open2)(codec, decoder, nullptr) >= 0);
	}

	// Probing also decodes frames and needs the same size limit, since even a tiny file can claim any size.
	void ProbeStreams() {
		std::vector<AVDictionary*> options(format->nb_streams);
		// Frees the dictionaries even when the check below throws.
		const ScopeExit release([&] {
			for (AVDictionary*& each : options) LOADED(av_dict_free)(&each);
		});
		for (AVDictionary*& each : options) LOADED(av_dict_set_int)(&each, "max_pixels", MaxPixels, 0);
		Check(LOADED(avformat_find_stream_info)(format, options.data()) >= 0);
	}

	// Leaves all three pointers null, so it can run after a partial Open or twice in a row.
	void Close() {
		LOADED(avcodec_free_context)(&codec);
		LOADED(avformat_close_input)(&format);
		// Freed through the context, because FFmpeg may have replaced the buffer allocated in
		// Open.
		if (input) LOADED(av_freep)(&input->buffer);
		LOADED(avio_context_free)(&input);
	}

	// Returns false at the end of the video.
	bool Decode() {
		int result = 0;
		// EAGAIN means that the codec needs more input. At the end of the file a null packet makes
		// it hand out the frames it still holds.
		while ((result = LOADED(avcodec_receive_frame)(codec, frame)) == AVERROR(EAGAIN)) {
			const bool hasPacket = LOADED(av_read_frame)(format, packet) >= 0;
			// Packets of other streams, such as sound, are read and dropped.
			if (!hasPacket || packet->stream_index == stream)
				LOADED(avcodec_send_packet)(codec, hasPacket ? packet : nullptr);
			LOADED(av_packet_unref)(packet);
		}
		return result >= 0;
	}
};

VideoDecoder::VideoDecoder(std::string bytes, const VideoLibraries::Files& libraries)
	: state(std::make_unique<State>(std::move(bytes), libraries)) {
	// If this throws, the state member is already constructed, so its destructor releases what was
	// opened.
	state->Open();
}

VideoDecoder::~VideoDecoder() = default;

VideoDecoder::Frame VideoDecoder::NextFrame(int width, int height) {
	if (!state->Decode()) {
		// A drained codec takes no further packets, so everything is reopened from byte 0. Failing
		// again right after that throws instead of retrying forever.
		state->Close();
		state->Open();
		Check(state->Decode());
	}
	const VideoLibraries& libraries = state->libraries;
	const AVFrame& source = *state->frame;
	// Reuses the scaler as long as sizes and pixel format stay the same.
	state->scaler = LOADED(sws_getCachedContext)(state->scaler, source.width, source.height,
		static_cast<AVPixelFormat>(source.format), width, height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr,
		nullptr);
	Check(state->scaler);
	Picture picture{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * 4)};
	std::uint8_t* const planes[4] = {picture.pixels.data()};
	const int strides[4] = {width * 4};
	LOADED(sws_scale)(state->scaler, source.data, source.linesize, 0, source.height, planes, strides);
	const AVRational rate = state->format->streams[state->stream]->avg_frame_rate;
	// A rate of 25/1 gives 0.04 seconds; without a usable rate, 1/30 is assumed.
	return {std::move(picture), rate.num > 0 && rate.den > 0 ? 1 / av_q2d(rate) : DefaultFrameDuration};
}

} // namespace velmora::Popups
