// Builds the sample popups as the popup service would hold them: the pages, and beside them one PNG for each drawing.

#include "content/Bitmap.h"
#include "content/Drawing.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Png.h"

#include <cstdio>
#include <pugixml.hpp>
#include <set>

namespace {

// Converts premultiplied alpha to the straight alpha that PNG uses.
Picture ToPicture(Content::Bitmap bitmap) {
	for (std::size_t pixel = 0; pixel < bitmap.pixels.size(); pixel += 4) {
		const int alpha = bitmap.pixels[pixel + 3];
		if (alpha == 0) continue;
		for (std::uint8_t& channel : std::span(bitmap.pixels).subspan(pixel, 3))
			channel = static_cast<std::uint8_t>(std::min(255, channel * 255 / alpha));
	}
	return {bitmap.width, bitmap.height, std::move(bitmap.pixels)};
}

void Build(const std::string& source, const std::string& output) {
	Files::CreateFolder(output);
	for (const std::string& page : Files::FilesIn(source, "*.html", false))
		Files::Copy(page, Files::Join(output, Files::NameOf(page)), true);
	std::set<std::string> pictures;
	const Content::DrawingFile file(Files::Join(source, "pictures.svg"));
	for (const pugi::xml_node& drawing : file.Drawings()) {
		const Content::Canvas canvas = Content::CanvasOf(drawing);
		const Content::Bitmap bitmap = Content::Render(
			file.Document(drawing, canvas), static_cast<int>(canvas.width), static_cast<int>(canvas.height));
		const std::string path = Files::Join(output, drawing.attribute("id").value() + std::string(".png"));
		Png::Write(path, ToPicture(bitmap));
		pictures.insert(path);
	}
	// Last, since another command may be showing the popups.
	for (const std::string& path : Files::FilesIn(output, "*.png", false))
		if (!pictures.contains(path)) Files::Delete(path);
}

} // namespace

int main(int count, char** arguments) {
	if (count != 3) {
		std::fputs("Usage: samples SOURCE-FOLDER OUTPUT-FOLDER\n", stderr);
		return 2;
	}
	try {
		Build(arguments[1], arguments[2]);
	} catch (const std::exception& fault) {
		std::fprintf(stderr, "%s\n", fault.what());
		return 1;
	}
}
