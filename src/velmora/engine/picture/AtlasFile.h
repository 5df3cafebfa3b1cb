#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// One sprite's region in a texture atlas. All numbers are pixels of the page, from its top left corner. Transparent
// edges are trimmed: the stored rectangle lies at trimLeft, trimTop inside the untrimmed picture of fullWidth x
// fullHeight.
struct AtlasRegion {
	std::string name;
	std::uint16_t page = 0;
	std::uint16_t left = 0;
	std::uint16_t top = 0;
	std::uint16_t width = 0;
	std::uint16_t height = 0;
	std::int16_t trimLeft = 0;
	std::int16_t trimTop = 0;
	std::uint16_t fullWidth = 0;
	std::uint16_t fullHeight = 0;

	// Widths of the nine-slice borders, measured in the whole picture; all 0 for an ordinary one.
	std::uint16_t borderLeft = 0;
	std::uint16_t borderTop = 0;
	std::uint16_t borderRight = 0;
	std::uint16_t borderBottom = 0;

	// Fractions of the whole picture, from its bottom left corner. A fighter's pivot lies between its feet.
	float pivotX = 0.5f;
	float pivotY = 0.5f;

	// How many pixels one game unit takes: a picture drawn twice as fine as it is shown has 2.
	float pixelsPerUnit = 1;

	// The alpha mask for hit tests, for images that take touches only where opaque: one bit per 4 x 4 pixels of the
	// untrimmed picture, row by row from the top, each row starting a new byte. Empty when not needed.
	std::vector<std::uint8_t> opaque;

	bool IsOpaque(int x, int y) const;
};

// One part of a figure: a sprite with the joint about which it turns, in units of the figure's canvas, from its top
// left corner. Parts are stored in drawing order.
struct AtlasPart {
	std::string name;
	std::uint16_t sprite = 0;
	float jointX = 0;
	float jointY = 0;
};

// An eye, in units of the canvas. Blinks, happy and hurt eyes are drawn in its place.
struct AtlasEye {
	float x = 0;
	float y = 0;
	float radius = 0;
};

// A drawing that can be animated: its parts lie on one canvas and together give the whole picture.
struct AtlasFigure {
	std::string name;
	float width = 0;
	float height = 0;
	float ground = 0; // the line on which it stands, from the top
	std::vector<AtlasPart> parts;
	std::vector<AtlasEye> eyes; // the nearer one first
	std::vector<AtlasEye> mouths; // where an open mouth is drawn; none for a beak

	const AtlasPart* FindPart(std::string_view partName) const;
};

// The pixels of an atlas page: premultiplied RGBA, rows from the top. Its mipmap levels follow each other; the first
// has side x side pixels, each further one half that side.
struct AtlasPage {
	static constexpr int LevelCount = 4;

	int side = 0;
	std::vector<std::uint8_t> pixels;

	int LevelSide(int level) const { return side >> level; }
	std::size_t LevelOffset(int level) const;
	const std::uint8_t* Level(int level) const { return pixels.data() + LevelOffset(level); }
	std::uint8_t* Level(int level) { return pixels.data() + LevelOffset(level); }

	// Generates the mipmaps from the first level, for the whole page or one area.
	void FillSmallerLevels() { FillSmallerLevels(0, 0, side, side); }
	void FillSmallerLevels(int left, int top, int width, int height);
};

// A built texture atlas: an index of sprites and figures, and square, zstd-compressed pages of pixels. Opening it reads
// only the index; pages are decompressed on demand, on any thread. Pages have 1024, 512 or 256 pixels a side. The small
// ones hold a single critter and fit, with their mipmaps, into a quarter or a sixteenth of a large one. Uploading pages
// to the GPU is the renderer's work.
class AtlasFile {
public:
	static constexpr int LargestSide = 1024;

	// Throws when the file is missing or not an atlas of this version.
	static AtlasFile Open(std::string path);

	// For the content build. Sprites and figures come sorted by name, pages with their first level.
	static void Save(const std::string& path, const std::vector<AtlasRegion>& sprites,
		const std::vector<AtlasFigure>& figures, const std::vector<AtlasPage>& pages);

	const std::vector<AtlasRegion>& sprites() const { return sprites_; }
	const std::vector<AtlasFigure>& figures() const { return figures_; }
	int pageCount() const { return static_cast<int>(pages_.size()); }
	int PageSide(int page) const { return pages_.at(page).side; }

	const AtlasRegion* FindSprite(std::string_view name) const;
	const AtlasFigure* FindFigure(std::string_view name) const;

	AtlasPage ReadPage(int page) const;

private:
	struct StoredPage {
		int side = 0;
		std::uint64_t offset = 0;
		std::uint32_t size = 0;
	};

	std::string path_;
	std::vector<AtlasRegion> sprites_; // by name
	std::vector<AtlasFigure> figures_; // by name
	std::vector<StoredPage> pages_;
};

} // namespace velmora
