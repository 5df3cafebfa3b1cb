#include "velmora/platform/popuppages/page/DecodedImage.h"

#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"
#include <csetjmp>
#include <cstdio>

#include <gif_lib.h>
#include <jpeglib.h>

namespace velmora::Popups {

namespace {

constexpr std::int64_t MaxPixels = 4096 * 4096;
constexpr int MaxSide = 16384;
constexpr std::int64_t MaxPixelsOfAnimation = 2 * MaxPixels;
constexpr std::size_t MaxFrames = 256;
constexpr int MaxJpegScans = 100; // encoders write about ten

// Checked before allocating, since even a tiny file can claim any size.
Picture BlankPicture(std::int64_t width, std::int64_t height) {
	if (width < 1 || height < 1 || width * height > MaxPixels)
		throw FormatException("The picture has an unusable size.");
	return {static_cast<int>(width), static_cast<int>(height), std::vector<std::uint8_t>(width * height * 4)};
}

// Prevents a denial of service: each scan of a progressive JPEG takes only a few bytes, but requires a pass over the
// whole image.
void LimitScans(j_common_ptr jpeg) {
	if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > MaxJpegScans) jpeg->err->error_exit(jpeg);
}

// libjpeg reports errors with longjmp, so objects with destructors must live in the caller.
bool ReadJpeg(jpeg_decompress_struct& jpeg, std::jmp_buf& failure, std::string_view bytes, Picture& picture) {
	if (setjmp(failure)) return false;
	jpeg_create_decompress(&jpeg);
	jpeg_progress_mgr progress{};
	progress.progress_monitor = LimitScans;
	jpeg.progress = &progress;
	jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
	jpeg_read_header(&jpeg, TRUE);
	jpeg.out_color_space = JCS_EXT_RGBA;
	picture = BlankPicture(jpeg.image_width, jpeg.image_height);
	jpeg_start_decompress(&jpeg);
	while (jpeg.output_scanline < jpeg.output_height) {
		JSAMPROW row = &picture.pixels[std::size_t{jpeg.output_scanline} * picture.width * 4];
		jpeg_read_scanlines(&jpeg, &row, 1);
	}
	return true;
}

Picture DecodeJpeg(std::string_view bytes) {
	std::jmp_buf failure;
	jpeg_error_mgr errors;
	jpeg_decompress_struct jpeg{};
	jpeg.err = jpeg_std_error(&errors);
	jpeg.client_data = &failure;
	errors.error_exit = [](j_common_ptr info) { std::longjmp(*static_cast<std::jmp_buf*>(info->client_data), 1); };
	errors.output_message = [](j_common_ptr) {};
	const ScopeExit release([&] { jpeg_destroy_decompress(&jpeg); });
	Picture picture;
	if (!ReadJpeg(jpeg, failure, bytes, picture)) throw FormatException("The picture is no readable PNG, JPEG or GIF.");
	return picture;
}

// Reads a GIF record by record, so that sizes are checked before memory is allocated, and draws each frame over the
// previous one.
class GifReader {
public:
	explicit GifReader(std::string_view bytes) : unread(bytes), gif(DGifOpen(this, &Supply, nullptr)) {}
	~GifReader() { DGifCloseFile(gif, nullptr); }
	GifReader(const GifReader&) = delete;

	DecodedImage Read() {
		if (gif) {
			canvas = BlankPicture(gif->SWidth, gif->SHeight);
			while (HasRoom() && ReadRecord()) {
			}
		}
		if (image.frames.empty()) throw FormatException("The GIF has no readable frame.");
		return std::move(image);
	}

private:
	static constexpr GraphicsControlBlock NoControl{DISPOSAL_UNSPECIFIED, false, 0, NO_TRANSPARENT_COLOR};

	static int Supply(GifFileType* gif, GifByteType* target, int count) {
		std::string_view& unread = static_cast<GifReader*>(gif->UserData)->unread;
		const std::size_t copied = unread.copy(reinterpret_cast<char*>(target), count);
		unread.remove_prefix(copied);
		return static_cast<int>(copied);
	}

	bool HasRoom() const {
		return image.frames.size() < MaxFrames &&
			std::ssize(image.frames) * canvas.width * canvas.height < MaxPixelsOfAnimation;
	}

	bool ReadRecord() {
		GifRecordType type;
		if (!DGifGetRecordType(gif, &type)) return false;
		return type == IMAGE_DESC_RECORD_TYPE ? ReadFrame() : type == EXTENSION_RECORD_TYPE && ReadExtension();
	}

	bool ReadExtension() {
		int code = 0;
		GifByteType* block = nullptr;
		if (!DGifGetExtension(gif, &code, &block)) return false;
		if (block && code == GRAPHICS_EXT_FUNC_CODE) DGifExtensionToGCB(block[0], block + 1, &control);
		while (block)
			if (!DGifGetExtensionNext(gif, &block)) return false;
		return true;
	}

	bool ReadFrame() {
		if (!DGifGetImageDesc(gif)) return false;
		const GifImageDesc& area = gif->Image;
		if (area.Width < 1 || area.Left + area.Width > canvas.width || area.Top + area.Height > canvas.height)
			return false;
		Picture frame = canvas;
		for (const int row : RowOrder())
			if (!ReadRow(PixelsOfRow(frame, row))) return false;
		if (control.DisposalMode != DISPOSE_PREVIOUS) canvas = frame;
		if (control.DisposalMode == DISPOSE_BACKGROUND)
			for (int row = 0; row < area.Height; ++row) std::fill_n(PixelsOfRow(canvas, row), area.Width * 4, 0);
		image.frames.push_back(std::move(frame));
		image.delays.push_back(static_cast<float>(std::exchange(control, NoControl).DelayTime) / 100);
		return true;
	}

	std::vector<int> RowOrder() const {
		using Passes = std::vector<std::pair<int, int>>; // first row and step
		std::vector<int> rows;
		for (const auto& [first, step] : gif->Image.Interlace ? Passes{{0, 8}, {4, 8}, {2, 4}, {1, 2}} : Passes{{0, 1}})
			for (int row = first; row < gif->Image.Height; row += step) rows.push_back(row);
		return rows;
	}

	std::uint8_t* PixelsOfRow(Picture& picture, int row) const {
		return &picture.pixels[(static_cast<std::size_t>(gif->Image.Top + row) * picture.width + gif->Image.Left) * 4];
	}

	bool ReadRow(std::uint8_t* pixel) {
		const ColorMapObject* palette = gif->Image.ColorMap ? gif->Image.ColorMap : gif->SColorMap;
		std::vector<GifPixelType> indices(gif->Image.Width);
		if (!palette || !DGifGetLine(gif, indices.data(), gif->Image.Width)) return false;
		for (const int index : indices) {
			if (index != control.TransparentColor && index < palette->ColorCount) {
				const GifColorType& color = palette->Colors[index];
				std::ranges::copy(std::array<std::uint8_t, 4>{color.Red, color.Green, color.Blue, 255}, pixel);
			}
			pixel += 4;
		}
		return true;
	}

	std::string_view unread;
	GifFileType* const gif;
	GraphicsControlBlock control = NoControl;
	Picture canvas;
	DecodedImage image;
};

} // namespace

DecodedImage DecodedImage::Decode(std::string_view bytes) {
	DecodedImage image;
	const auto* data = reinterpret_cast<const std::uint8_t*>(bytes.data());
	if (bytes.starts_with("GIF8"))
		image = GifReader(bytes).Read();
	else
		image.frames.push_back(bytes.starts_with("\x89PNG") ? Png::Decode(data, bytes.size()) : DecodeJpeg(bytes));
	const Picture& first = image.frames.front();
	if (std::max(first.width, first.height) > MaxSide) throw FormatException("The picture has an unusable size.");
	return image;
}

} // namespace velmora::Popups
