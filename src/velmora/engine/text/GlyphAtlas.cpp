/*
 * Rasterizes glyphs, turns them into distance fields and packs these into texture layers kept in
 * memory. Get takes the whole path at once: Draw, FieldOf, then Make, which has Keep copy the
 * field into a channel of the newest layer. Prepare splits that path: it draws on the calling
 * thread, computes the fields on a worker and posts Make to the main thread. The atlas is shared
 * without a lock, so only the field computation may run elsewhere. SendNew then uploads what has
 * changed in each layer.
 */
#include "velmora/engine/text/GlyphAtlas.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/TexturePage.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/text/DistanceField.h"

#include <algorithm>
#include <unordered_map>

namespace velmora {

namespace {

constexpr int side = TexturePages::LayerSide;

// The corner that is full in every channel: plain rectangles are painted with it.
constexpr int FullCorner = 8;

// Shelf packing: each row is as high as its first glyph, and takes only glyphs of nearly that height.
struct Channel {
	// The next glyph of the row starts at end.
	struct Row {
		int top;
		int height;
		int end;
	};
	std::vector<Row> rows;
	int bottom = 0;

	// Finds room and takes it at once. A glyph 20 high goes into a row 20 to 26 high that has
	// width left, or else opens a new row. On failure nothing changes.
	bool Find(int width, int height, int& left, int& top) {
		for (Row& row : rows) {
			if (row.height < height || row.height > height + 6 || row.end + width > side) continue;
			left = row.end;
			top = row.top;
			row.end += width;
			return true;
		}
		if (bottom + height > side) return false;
		// Far enough from the full corner that it does not bleed in.
		const int start = bottom == 0 ? 2 * FullCorner : 0;
		rows.push_back({bottom, height, start + width});
		left = start;
		top = bottom;
		bottom += height;
		return true;
	}
};

struct Layer {
	Layer(int number) : number(number) {
		page.side = side;
		// The offset past the last level is the size of all levels together.
		page.pixels.resize(page.LevelOffset(AtlasPage::LevelCount));
		for (int y = 0; y < FullCorner; ++y)
			std::fill_n(page.Level(0) + static_cast<std::size_t>(y) * side * 4, FullCorner * 4, 255);
		page.FillSmallerLevels(0, 0, FullCorner, FullCorner);
	}

	// Call this after the pixels of level 0 are written, because the smaller levels are computed
	// from them. The dirty rectangle grows to enclose the new area.
	void Changed(int left, int top, int width, int height) {
		page.FillSmallerLevels(left, top, width, height);
		newLeft = std::min(newLeft, left);
		newTop = std::min(newTop, top);
		newRight = std::max(newRight, left + width);
		newBottom = std::max(newBottom, top + height);
	}

	int number;
	AtlasPage page;
	Channel channels[4];
	// The dirty rectangle, not yet uploaded. At first it is the whole layer, which may have held sprites before.
	int newLeft = 0;
	int newTop = 0;
	int newRight = side;
	int newBottom = side;
};

struct Atlas {
	Atlas() { layers.push_back(std::make_unique<Layer>(TexturePages::GlyphLayer)); }

	// Only the last layer takes new glyphs.
	std::vector<std::unique_ptr<Layer>> layers;
	// Glyphs are held by pointer so that references from Get survive when a vector grows. A null
	// entry has not been made yet.
	std::unordered_map<const FontFace*, std::vector<std::unique_ptr<Glyph>>> glyphs; // by glyph index
};

Atlas& TheAtlas() {
	static auto* atlas = new Atlas;
	return *atlas;
}

// The glyph's place is written last. If taking a layer throws, its field width stays 0 and it
// draws nothing.
void Keep(const DistanceField& field, Glyph& glyph) {
	auto& layers = TheAtlas().layers;
	int left = 0;
	int top = 0;
	int channel = 0;
	const auto find = [&] {
		for (channel = 0; channel < 4; ++channel)
			if (layers.back()->channels[channel].Find(field.width, field.height, left, top)) return true;
		return false;
	};
	if (!find()) {
		layers.push_back(std::make_unique<Layer>(TexturePages::TakeLayer()));
		// The failed search left channel at 4. This one sets it again and takes the room in the
		// new layer.
		find();
	}
	Layer& layer = *layers.back();
	const std::uint8_t* from = field.pixels.data();
	for (int y = 0; y < field.height; ++y) {
		// A pixel has four bytes, one per channel. Stepping by four leaves the glyphs in the other
		// channels untouched.
		std::uint8_t* to = layer.page.Level(0) + (static_cast<std::size_t>(top + y) * side + left) * 4 + channel;
		for (int x = 0; x < field.width; ++x, to += 4) *to = *from++;
	}
	layer.Changed(left, top, field.width, field.height);
	glyph.layer = static_cast<std::uint8_t>(layer.number);
	glyph.channel = static_cast<std::uint8_t>(channel);
	glyph.left = static_cast<std::uint16_t>(left);
	glyph.top = static_cast<std::uint16_t>(top);
	glyph.fieldWidth = static_cast<std::uint16_t>(field.width);
	glyph.fieldHeight = static_cast<std::uint16_t>(field.height);
}

// The returned slot may be empty. It is a reference into the vector, so it holds only until a call
// with a higher number grows that.
std::unique_ptr<Glyph>& Find(const FontFace& face, std::uint32_t number) {
	auto& glyphs = TheAtlas().glyphs[&face];
	if (glyphs.size() <= number) glyphs.resize(number + 1);
	return glyphs[number];
}

// Drawn at twice the atlas size, which is why Make halves the bearings.
FontFace::Coverage Draw(const FontFace& face, std::uint32_t number) { return face.Draw(number, 2 * GlyphAtlas::Size); }

DistanceField FieldOf(const FontFace::Coverage& coverage) {
	return DistanceField::Of(coverage.pixels, coverage.width, coverage.height, GlyphAtlas::Reach);
}

// A glyph without pixels, such as a space, is kept as an empty one, so that it is not drawn again.
std::unique_ptr<Glyph> Make(const FontFace::Coverage& coverage, const DistanceField& field) {
	auto glyph = std::make_unique<Glyph>();
	if (coverage.pixels.empty()) return glyph;
	Log::Guard("Drawing a glyph", [&] { Keep(field, *glyph); });
	constexpr float pixel = 1.0f / GlyphAtlas::Size;
	glyph->width = static_cast<float>(field.width) * pixel;
	glyph->height = static_cast<float>(field.height) * pixel;
	// With a left bearing of 6, the field starts at 6 / 2 - 8 = -5 pixels, or -5/48 em. With a top
	// bearing of 70 its upper edge is at 35 + 8 = 43 pixels, and its height is subtracted to get
	// the lower edge.
	glyph->x = (static_cast<float>(coverage.left) / 2 - GlyphAtlas::Reach) * pixel;
	glyph->y = (static_cast<float>(coverage.top) / 2 + GlyphAtlas::Reach) * pixel - glyph->height;
	return glyph;
}

} // namespace

const Glyph& GlyphAtlas::Get(const FontFace& face, std::uint32_t number) {
	auto& glyph = Find(face, number);
	if (!glyph) {
		const auto coverage = Draw(face, number);
		glyph = Make(coverage, FieldOf(coverage));
	}
	return *glyph;
}

void GlyphAtlas::Prepare(const FontFace& face, const std::vector<FontFace::ShapedGlyph>& glyphs) {
	struct Drawn {
		std::uint32_t number;
		FontFace::Coverage coverage;
		DistanceField field = {};
	};
	// FreeType faces are not thread-safe, so the worker gets the bitmaps. The distance fields take far longer.
	std::vector<Drawn> all;
	for (const auto& shaped : glyphs)
		if (!Find(face, shaped.number)) all.push_back({shaped.number, Draw(face, shaped.number)});
	if (all.empty()) return;
	WorkerPool::Start([&face, all = std::move(all)]() mutable {
		for (Drawn& drawn : all) drawn.field = FieldOf(drawn.coverage);
		MainThread::Post([&face, all = std::move(all)] {
			for (const Drawn& drawn : all) {
				auto& glyph = Find(face, drawn.number);
				// Get may have made it in the meantime, or the list may name it twice. Replacing
				// it would break references already handed out.
				if (!glyph) glyph = Make(drawn.coverage, drawn.field);
			}
		});
	});
}

void GlyphAtlas::SendNew(IPageDevice& device) {
	for (const auto& layer : TheAtlas().layers) {
		if (layer->newRight == 0) continue;
		device.UploadArea(layer->page, layer->number, layer->newLeft, layer->newTop, layer->newRight - layer->newLeft,
			layer->newBottom - layer->newTop);
		// An inverted rectangle stands for no change: the next Changed takes its own bounds
		// through min and max.
		layer->newLeft = layer->newTop = side;
		layer->newRight = layer->newBottom = 0;
	}
}

// This works without drawing glyphs again because the layers keep their pixels after an upload.
void GlyphAtlas::SendAgain() {
	for (const auto& layer : TheAtlas().layers) {
		layer->newLeft = layer->newTop = 0;
		layer->newRight = layer->newBottom = side;
	}
}

} // namespace velmora
