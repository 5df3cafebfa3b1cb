#include "AtlasBuilder.h"

#include <algorithm>
#include <cstring>
#include <numeric>
#include <random>
#include <utility>

#include "velmora/base/Exception.h"

namespace Content {

namespace {

// Padding between sprites. Mipmaps blend neighbouring pixels, so each sprite's edge is extruded into the padding, and
// positions are aligned to it.
constexpr int Gap = 4;

int RoundUp(int value) { return (value + Gap - 1) / Gap * Gap; }

// Skyline rectangle packing. The skyline is the filled height of each column; a rectangle goes to the leftmost position
// where the skyline under it is lowest.
class SkylinePacker {
public:
	explicit SkylinePacker(int side) : side_(side), heights_(static_cast<std::size_t>(side / Gap)) {}

	bool Insert(int width, int height, int& left, int& top) {
		// The last sprite of a row or column needs no trailing padding.
		const int columns = std::min(RoundUp(width + Gap), side_) / Gap;
		const int needed = (width + Gap - 1) / Gap;
		int best = side_;
		int bestColumn = -1;
		for (int column = 0; column + needed <= static_cast<int>(heights_.size()); ++column) {
			const auto first = heights_.begin() + column;
			const auto last = heights_.begin() + std::min<int>(column + columns, static_cast<int>(heights_.size()));
			const int ground = *std::max_element(first, last);
			if (ground < best && ground + height <= side_) {
				best = ground;
				bestColumn = column;
			}
		}
		if (bestColumn < 0 || width > side_) return false;
		left = bestColumn * Gap;
		top = best;
		const int end = std::min<int>(bestColumn + columns, static_cast<int>(heights_.size()));
		std::fill(heights_.begin() + bestColumn, heights_.begin() + end, RoundUp(top + height + Gap));
		return true;
	}

private:
	int side_;
	std::vector<int> heights_; // for each column of Gap pixels
};

void CopyWithEdge(const Bitmap& picture, int left, int top, AtlasPage& page) {
	for (int y = std::max(top - Gap / 2, 0); y < std::min(top + picture.height + Gap / 2, page.side); ++y) {
		const int sourceY = std::clamp(y - top, 0, picture.height - 1);
		for (int x = std::max(left - Gap / 2, 0); x < std::min(left + picture.width + Gap / 2, page.side); ++x) {
			const int sourceX = std::clamp(x - left, 0, picture.width - 1);
			std::memcpy(
				&page.pixels[(static_cast<std::size_t>(y) * page.side + x) * 4], picture.At(sourceX, sourceY), 4);
		}
	}
}

} // namespace

void AtlasBuilder::Add(AtlasRegion sprite, const Bitmap& picture) {
	const bool sliced = sprite.borderLeft + sprite.borderTop + sprite.borderRight + sprite.borderBottom > 0;
	const PixelArea area = sliced ? PixelArea{0, 0, picture.width, picture.height} : VisibleArea(picture);
	if (std::max(area.width(), area.height()) > AtlasFile::LargestSide)
		throw FormatException("The picture \"" + sprite.name + "\" is larger than a page");

	sprite.fullWidth = static_cast<std::uint16_t>(picture.width);
	sprite.fullHeight = static_cast<std::uint16_t>(picture.height);
	sprite.trimLeft = static_cast<std::int16_t>(area.left);
	sprite.trimTop = static_cast<std::int16_t>(area.top);
	sprite.width = static_cast<std::uint16_t>(area.width());
	sprite.height = static_cast<std::uint16_t>(area.height());
	Entry entry{std::move(sprite), Bitmap(area.width(), area.height())};
	for (int y = 0; y < area.height(); ++y)
		std::memcpy(
			entry.picture.At(0, y), picture.At(area.left, area.top + y), static_cast<std::size_t>(area.width()) * 4);
	entries_.push_back(std::move(entry));
}

void AtlasBuilder::Add(AtlasFigure figure, const std::vector<std::string>& partSprites) {
	figures_.push_back({std::move(figure), partSprites});
}

void AtlasBuilder::Save(const std::string& path) {
	std::ranges::sort(entries_, {}, [](const Entry& entry) { return entry.sprite.name; });
	std::ranges::sort(figures_, {}, [](const Figure& figure) { return figure.figure.name; });
	const std::vector<AtlasPage> pages = Paint(Pack());

	std::vector<AtlasRegion> sprites;
	for (Entry& entry : entries_) {
		if (!sprites.empty() && sprites.back().name == entry.sprite.name)
			throw FormatException("Two pictures are called \"" + entry.sprite.name + "\"");
		sprites.push_back(entry.sprite);
	}
	std::vector<AtlasFigure> figures;
	for (const Figure& figure : figures_) {
		figures.push_back(figure.figure);
		for (std::size_t i = 0; i < figure.partSprites.size(); ++i) {
			const auto sprite = std::ranges::lower_bound(sprites, figure.partSprites[i], {}, &AtlasRegion::name);
			figures.back().parts[i].sprite = static_cast<std::uint16_t>(sprite - sprites.begin());
		}
	}
	AtlasFile::Save(path, sprites, figures, pages);
}

// Packs the sprites, tallest first, and returns each page's side length. It picks the smallest page that fits and
// retries with shuffled orders, because a critter's few large sprites leave gaps in most orders. Two small pages are
// preferred to a half-empty large one.
std::vector<int> AtlasBuilder::Pack() {
	constexpr int largestTrial = 32;
	constexpr int trials = 200;
	std::vector<std::size_t> order(entries_.size());
	std::iota(order.begin(), order.end(), 0);
	std::ranges::sort(order, [this](std::size_t a, std::size_t b) {
		const int taller = entries_[a].sprite.height - entries_[b].sprite.height;
		return taller != 0 ? taller > 0 : a < b;
	});

	std::vector<int> sides;
	while (!order.empty()) {
		std::vector<std::size_t> left = order;
		for (int side = AtlasFile::LargestSide / 4; side <= AtlasFile::LargestSide; side *= 2) {
			std::minstd_rand random;
			std::vector<std::size_t> trial = order;
			left = FillPage(trial, side, sides.size());
			const bool isWorthTrying = order.size() <= largestTrial && AreaOf(order) <= side * side;
			for (int i = 0; i < trials && !left.empty() && isWorthTrying; ++i) {
				std::swap(trial[random() % trial.size()], trial[random() % trial.size()]);
				left = FillPage(trial, side, sides.size());
			}
			const bool isHalfEnough = left.size() < order.size() / 2 && AreaOf(order) <= 2 * side * side;
			if (left.empty() || side == AtlasFile::LargestSide || isHalfEnough) {
				sides.push_back(side);
				break;
			}
		}
		order = std::move(left);
	}
	return sides;
}

int AtlasBuilder::AreaOf(const std::vector<std::size_t>& entries) const {
	int area = 0;
	for (const std::size_t i : entries) area += entries_[i].sprite.width * entries_[i].sprite.height;
	return area;
}

// Returns the entries that did not fit.
std::vector<std::size_t> AtlasBuilder::FillPage(const std::vector<std::size_t>& order, int side, std::size_t page) {
	// Small pages share one texture at run time, so they need leading padding too.
	const int edge = side < AtlasFile::LargestSide ? Gap : 0;
	SkylinePacker packer(side - edge);
	std::vector<std::size_t> left;
	for (const std::size_t i : order) {
		AtlasRegion& sprite = entries_[i].sprite;
		int x = 0;
		int y = 0;
		if (!packer.Insert(sprite.width, sprite.height, x, y)) {
			left.push_back(i);
			continue;
		}
		sprite.page = static_cast<std::uint16_t>(page);
		sprite.left = static_cast<std::uint16_t>(x + edge);
		sprite.top = static_cast<std::uint16_t>(y + edge);
	}
	return left;
}

std::vector<AtlasPage> AtlasBuilder::Paint(const std::vector<int>& sides) const {
	std::vector<AtlasPage> pages(sides.size());
	for (std::size_t i = 0; i < sides.size(); ++i) {
		pages[i].side = sides[i];
		pages[i].pixels.resize(pages[i].LevelOffset(1));
	}
	for (const Entry& entry : entries_)
		CopyWithEdge(entry.picture, entry.sprite.left, entry.sprite.top, pages[entry.sprite.page]);
	return pages;
}

} // namespace Content
