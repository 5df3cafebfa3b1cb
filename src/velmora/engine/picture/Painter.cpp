/*
 * Collects a frame as quads in one vertex array, then works out the order to draw them in. Begin
 * resets the frame, SetSortKey opens a stretch of vertices with an order and a depth, the drawing
 * methods append quads to it, and End sorts the stretches into runs. Corners stay undivided: x and
 * y are still multiplied by the distance, so clipping works before the perspective division. The
 * state holds what surrounding components set: order, depth, alpha and a range of clip lines.
 */
#include "velmora/engine/picture/Painter.h"

#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/picture/SpriteSource.h"
#include "velmora/engine/scene/Transform.h"

#include <algorithm>

namespace velmora {

// One axis of a quad: its interval in the plane, and the matching interval of texture coordinates.
struct Painter::Span {
	float from;
	float to;
	float pageFrom;
	float pageTo;

	// An empty interval gives its start, which avoids a division by zero. From 0 to 10 over page
	// 100 to 120, position 5 gives 110.
	float At(float position) const {
		return to == from ? pageFrom : pageFrom + (pageTo - pageFrom) * (position - from) / (to - from);
	}
	// Keeps what lies between two places.
	Span Between(float low, float high) const {
		// The texture interval shrinks with the edges: 0 to 10 over page 100 to 120, cut to
		// between 5 and 20, becomes 5 to 10 over 110 to 120.
		low = std::max(low, from);
		high = std::min(high, to);
		return {low, high, At(low), At(high)};
	}
};

namespace {

// Texture coordinates are stored in 16 bits as 64ths of a pixel, which reaches to just under 1024
// pixels.
constexpr float StepsPerPixel = 64;

// A texel of the first glyph page that is 255 in every channel: plain rectangles sample it.
constexpr std::uint16_t FullSpot = 4 * 64;

// The near plane: anything closer to the camera would fill the screen.
constexpr float NearestDepth = 0.1f;

// Rounds to the nearest step, so 0.5 becomes 128; values outside 0 to 1 are clamped.
std::uint32_t ToByte(float part) { return static_cast<std::uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); }

std::uint16_t ToSteps(float pixel) {
	return static_cast<std::uint16_t>(std::clamp(pixel * StepsPerPixel, 0.0f, 65535.0f));
}

// Calculates in float, because the difference of unsigned values would wrap when to is smaller.
// From 200 to 100 with a share of 0.25 it gives 175.
template<class T>
T MixWhole(T from, T to, float share) {
	return static_cast<T>(
		static_cast<float>(from) + (static_cast<float>(to) - static_cast<float>(from)) * share + 0.5f);
}

// Position, distance and texture coordinates are all linear before the perspective division, so a
// new corner on an edge gets the texture it had there. What is not mixed here is copied from the
// first vertex.
PaintVertex Lerp(const PaintVertex& from, const PaintVertex& to, float share) {
	PaintVertex mixed = from;
	mixed.x += (to.x - from.x) * share;
	mixed.y += (to.y - from.y) * share;
	mixed.distance += (to.distance - from.distance) * share;
	mixed.u = MixWhole(from.u, to.u, share);
	mixed.v = MixWhole(from.v, to.v, share);
	if (from.color != to.color) {
		mixed.color = 0;
		// Each channel is mixed by itself; mixing the packed number would carry from one channel
		// into the next.
		for (int shift = 0; shift < 32; shift += 8)
			mixed.color |= MixWhole(from.color >> shift & 255, to.color >> shift & 255, share) << shift;
	}
	return mixed;
}

} // namespace

// Inked has no kind of its own, because DrawSprite splits it into two passes first.
std::uint8_t PaintKind::Of(Look look) {
	switch (look) {
	case Look::Greyscale: return Grey;
	case Look::Silhouette: return Flat;
	case Look::Glow: return Glow;
	case Look::Normal:
	case Look::Inked: break;
	}
	return 0;
}

// The length on the screen of one unit along y, near the origin. The part of y that only follows
// the change of depth is taken out first. In the interface y.z is 0 and origin.z is 1, so it is
// simply the length of y. The origin must not have a depth of 0.
float ProjectedPlane::Scale() const {
	// The derivative of the perspective division along the y axis.
	const Vector3 up = y - origin * (y.z / origin.z);
	return std::hypot(up.x, up.y) / origin.z;
}

// AllocateQuad grows the array by doubling, so it must not start empty.
Painter::Painter() { vertices_.resize(4096); }

Painter::~Painter() = default;

void Painter::Begin(const Affine3* newView) {
	// Without a new view the previous one stays, so depths and planes can still be computed while
	// the world is hidden.
	showsWorld = newView != nullptr;
	if (newView) view = *newView;
	// The rows of the view matrix: ahead is the forward direction, while across mixes the camera's
	// right with a share of forward that shifts positions on the screen. Taking that share out
	// leaves the right direction, whose length is the projection's scale.
	const Vector3 ahead(view.x.z, view.y.z, view.z.z);
	const Vector3 across(view.x.x, view.y.x, view.z.x);
	right = across - ahead * Dot(across, ahead);
	state = {};
	count = 0;
	stretches.clear();
	runs_.clear();
	cuts.clear();
	// Opens the first stretch, so that End has one to close.
	SetSortKey(World, 0);
}

void Painter::End() {
	stretches.back().end = static_cast<std::uint32_t>(count);
	// Lower orders come first, then farther depths, then what was drawn earlier. The start of a
	// stretch settles ties, which works because empty stretches, sharing their start with the next
	// one, are removed before sorting.
	const auto isBefore = [](const Stretch& left, const Stretch& right) {
		if (left.order != right.order) return left.order < right.order;
		if (left.depth != right.depth) return left.depth > right.depth;
		return left.first < right.first;
	};
	std::erase_if(stretches, [](const Stretch& stretch) { return stretch.first == stretch.end; });
	if (!std::is_sorted(stretches.begin(), stretches.end(), isBefore))
		std::sort(stretches.begin(), stretches.end(), isBefore);
	for (const Stretch& stretch : stretches) {
		// Stretches that follow each other in the array as well are joined: vertices 0 to 40 and
		// 40 to 80 become one run of 80.
		if (!runs_.empty() && runs_.back().first + runs_.back().count == stretch.first)
			runs_.back().count += stretch.end - stretch.first;
		else
			runs_.push_back({stretch.first, stretch.end - stretch.first});
	}
}

// The same key continues the open stretch. A new key closes it at the current count; the end of
// the new one stays 0 until the next key or End.
void Painter::SetSortKey(int order, float depth) {
	if (!stretches.empty()) {
		Stretch& last = stretches.back();
		if (last.order == order && last.depth == depth) return;
		last.end = static_cast<std::uint32_t>(count);
	}
	stretches.push_back({order, depth, static_cast<std::uint32_t>(count), 0});
}

// Returns whether the object should be drawn at all: not while the world is hidden, nor when it is
// too near or behind the camera.
bool Painter::SetSortKey(const Transform& transform) {
	if (state.inInterface) {
		SetSortKey(state.order, 0);
		return true;
	}
	if (!showsWorld) return false;
	const float depth = DepthOf(transform);
	// A depth group replaces the depth for sorting, but the near test still uses the object's own.
	SetSortKey(state.order, state.hasDepth ? state.depth : depth);
	return depth > NearestDepth;
}

float Painter::DepthOf(const Transform& transform) const { return view.Point(transform.world().origin).z; }

ProjectedPlane Painter::PlaneOf(const Transform& transform) const {
	const Affine3& frame = transform.world();
	// Interface frames are already in screen coordinates. A distance of 1 makes the later division
	// change nothing.
	if (state.inInterface) {
		return {{frame.x.x, frame.x.y, 0}, {frame.y.x, frame.y.y, 0}, {frame.origin.x, frame.origin.y, 1}};
	}
	constexpr float scale = 1 / PictureUnitsPerWorldUnit;
	return {view.Direction(frame.x) * scale, view.Direction(frame.y) * scale, view.Point(frame.origin)};
}

// Keeps the object's size but turns the plane to face the screen: neither axis has a z part, so
// the distance is equal all over it. An object whose x axis points to the camera's left stays
// mirrored.
ProjectedPlane Painter::FacingPlaneOf(const Transform& transform) const {
	if (state.inInterface) return PlaneOf(transform);
	const Affine3& frame = transform.world();
	const float scale = right.length() / PictureUnitsPerWorldUnit;
	const float side = Dot(frame.x, right) < 0 ? -scale : scale;
	return {{side * frame.x.length(), 0, 0}, {0, scale * frame.y.length(), 0}, view.Point(frame.origin)};
}

// Red is in the lowest byte and alpha in the highest. The opacity of the surrounding groups is
// applied here.
std::uint32_t Painter::Packed(const Color& color) const {
	return ToByte(color.red) | ToByte(color.green) << 8 | ToByte(color.blue) << 16 |
		ToByte(color.alpha * state.alpha) << 24;
}

void Painter::DrawRectangle(const ProjectedPlane& plane, const Rect& area, const Color& tint, Look look) {
	const auto kind = static_cast<std::uint8_t>(PaintKind::Glyph | (look == Look::Glow ? PaintKind::Glow : 0));
	// Both ends of each texture interval are the same spot, so the whole area samples one full
	// texel. It is given in pixels, since Add converts to steps.
	const Span u{area.left, area.right(), FullSpot / StepsPerPixel, FullSpot / StepsPerPixel};
	const Span v{area.bottom, area.top(), FullSpot / StepsPerPixel, FullSpot / StepsPerPixel};
	Add(plane, u, v, {.page = TexturePages::GlyphLayer, .kind = kind}, Packed(tint));
}

void Painter::DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Color& tint, Look look) {
	if (!sprite) return;
	const SpriteSource& source = *sprite.source();
	const float width = source.width();
	const float height = source.height();
	const Rect area{-width * source.picture.pivotX, -height * source.picture.pivotY, width, height};
	DrawSprite(plane, sprite, area, tint, look);
}

void Painter::DrawSprite(
	const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint, Look look) {
	if (look != Look::Inked) return DrawSprite(plane, sprite, area, tint, PaintKind::Of(look));
	// Two passes: a silhouette in the darker colour, then the rest of the tint added where the sprite is light.
	const Color dark{
		std::min(tint.red, Ink.red), std::min(tint.green, Ink.green), std::min(tint.blue, Ink.blue), tint.alpha};
	// The two passes add up to the tint on white parts. With 0.9 in the tint and 0.2 in the ink,
	// dark is 0.2 and more is 0.7; a tint channel below the ink leaves 0, never a negative value.
	const Color more{tint.red - dark.red, tint.green - dark.green, tint.blue - dark.blue, tint.alpha};
	DrawSprite(plane, sprite, area, dark, PaintKind::Flat);
	DrawSprite(plane, sprite, area, more, PaintKind::Glow);
}

void Painter::DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint,
	std::uint8_t kind, std::uint8_t flatness) {
	// Tested before any page is looked up, since the lookup is what requests the texture.
	if (!sprite || IsCutAway(plane, area)) return;
	const PaintLook look{.kind = kind, .edge = flatness};
	const std::uint32_t color = Packed(tint);
	const SpriteSource& source = *sprite.source();
	if (!source.nextTile) return DrawTile(plane, source, area, look, color);

	// Tiles are uploaded one by one, but appear together.
	bool isLoaded = true;
	// Does not stop at a missing tile, so that the remaining ones are requested in the same pass.
	for (const SpriteSource* tile = &source; tile; tile = tile->nextTile.get())
		isLoaded &= FindPage(plane, *tile, area) != nullptr;
	// With full pages the missing tiles may not arrive, so those present are drawn without
	// waiting.
	if (!isLoaded && !TexturePages::isFull()) return;
	for (const SpriteSource* tile = &source; tile; tile = tile->nextTile.get())
		DrawTile(plane, *tile, area, look, color);
}

// Null while it is loaded.
const TexturePage* Painter::FindPage(const ProjectedPlane& plane, const SpriteSource& source, const Rect& area) {
	// Sprites with borders must get their own page here, because DrawSliced takes its coordinates
	// from source.page and does not scale them.
	if (!source.page->half || source.hasBorders()) return TexturePages::Use(source.page) ? source.page.get() : nullptr;
	// The axis that is stretched more decides how much detail is needed. A sprite 400 texels wide,
	// drawn 200 units wide, gives 0.5 units per texel if its height is scaled no more than that.
	const float unitsPerTexel = std::max(std::abs(area.width) / static_cast<float>(source.picture.fullWidth),
		std::abs(area.height) / static_cast<float>(source.picture.fullHeight));
	return TexturePages::UseAtScale(source.page, unitsPerTexel * plane.Scale() * Screen::pixelsPerUnit());
}

void Painter::DrawTile(
	const ProjectedPlane& plane, const SpriteSource& source, const Rect& area, PaintLook look, std::uint32_t color) {
	const TexturePage* page = FindPage(plane, source, area);
	if (!page) return;
	look.page = page->layer;
	if (source.hasBorders()) return DrawSliced(plane, source, area, look, color);

	// Transparent edges were trimmed in the atlas.
	const AtlasRegion& picture = source.picture;
	// The area stands for the untrimmed picture, so the quad is moved in by the trimmed edges and
	// covers only the rest.
	const float stepX = area.width / static_cast<float>(picture.fullWidth);
	const float stepY = area.height / static_cast<float>(picture.fullHeight);
	const float left = area.left + stepX * static_cast<float>(picture.trimLeft);
	const float top = area.top() - stepY * static_cast<float>(picture.trimTop);
	// The page found may be a smaller version. With a side of 512 instead of 1024 the factor is
	// 0.5, and a picture 100 texels into the page starts at 50.
	const float shrink = static_cast<float>(page->side) / static_cast<float>(source.page->side);
	const float pageLeft = page->left + picture.left * shrink;
	const float pageTop = page->top + picture.top * shrink;
	const auto width = static_cast<float>(picture.width);
	const auto height = static_cast<float>(picture.height);
	// Page rows run downwards, so the lower edge of the quad gets the larger coordinate.
	Add(plane, {left, left + stepX * width, pageLeft, pageLeft + width * shrink},
		{top - stepY * height, top, pageTop + height * shrink, pageTop}, look, color);
}

void Painter::DrawSliced(
	const ProjectedPlane& plane, const SpriteSource& source, const Rect& area, PaintLook look, std::uint32_t color) {
	const AtlasRegion& picture = source.picture;
	// Corners keep their size, unless the area is lower than the sprite: then all of it scales down, and only the width
	// stretches.
	const auto borderWidth = static_cast<float>(picture.borderLeft + picture.borderRight);
	const auto borderHeight = static_cast<float>(picture.borderTop + picture.borderBottom);
	float scale = std::min(1 / picture.pixelsPerUnit, area.height / static_cast<float>(picture.fullHeight));
	// Borders that do not fit shrink evenly: two of 40 units in a width of 60 get a scale of 0.75
	// and are 30 each, which leaves no middle column.
	if (borderWidth * scale > area.width) scale = area.width / borderWidth;
	if (borderHeight * scale > area.height) scale = area.height / borderHeight;

	// Borders are counted from the untrimmed edges, so the page position is moved back by the
	// trim.
	const auto pageLeft = static_cast<float>(source.page->left + picture.left - picture.trimLeft);
	const auto pageTop = static_cast<float>(source.page->top + picture.top - picture.trimTop);
	const float xs[] = {area.left, area.left + static_cast<float>(picture.borderLeft) * scale,
		area.right() - static_cast<float>(picture.borderRight) * scale, area.right()};
	const float ys[] = {area.bottom, area.bottom + static_cast<float>(picture.borderBottom) * scale,
		area.top() - static_cast<float>(picture.borderTop) * scale, area.top()};
	const float us[] = {pageLeft, pageLeft + picture.borderLeft,
		pageLeft + static_cast<float>(picture.fullWidth - picture.borderRight), pageLeft + picture.fullWidth};
	const float vs[] = {pageTop + picture.fullHeight,
		pageTop + static_cast<float>(picture.fullHeight - picture.borderBottom), pageTop + picture.borderTop, pageTop};
	for (int row = 0; row < 3; ++row) {
		if (ys[row + 1] <= ys[row]) continue;
		for (int column = 0; column < 3; ++column) {
			// Skips empty columns, as those of a missing border or of a middle that had no room;
			// rows are treated alike.
			if (xs[column + 1] <= xs[column]) continue;
			Add(plane, {xs[column], xs[column + 1], us[column], us[column + 1]},
				{ys[row], ys[row + 1], vs[row], vs[row + 1]}, look, color);
		}
	}
}

void Painter::Add(const ProjectedPlane& plane, Span u, Span v, PaintLook look, std::uint32_t color) {
	look.left = ToSteps(u.pageFrom);
	look.right = ToSteps(u.pageTo);
	look.bottom = ToSteps(v.pageFrom);
	look.top = ToSteps(v.pageTo);
	Add(plane.At(u.from, v.from), plane.x * (u.to - u.from), plane.y * (v.to - v.from), look,
		{color, color, color, color});
}

// Appends one parallelogram, its corners in the order lower left, lower right, upper right, upper
// left. Page, kind, edge and sharpness share one number, a byte for each from the lowest up. The
// clip lines are applied at once, while the quad is still the last in the array.
void Painter::Add(const Vector3& corner, const Vector3& right, const Vector3& up, const PaintLook& look,
	const std::uint32_t (&colors)[4]) {
	const std::uint32_t packed = look.page | look.kind << 8 | look.edge << 16 |
		static_cast<std::uint32_t>(look.sharpness) << 24;
	const Vector3 above = corner + up;
	PaintVertex* quad = AllocateQuad();
	quad[0] = {corner.x, corner.y, corner.z, look.left, look.bottom, colors[0], packed};
	quad[1] = {corner.x + right.x, corner.y + right.y, corner.z + right.z, look.right, look.bottom, colors[1], packed};
	quad[2] = {above.x + right.x, above.y + right.y, above.z + right.z, look.right, look.top, colors[2], packed};
	quad[3] = {above.x, above.y, above.z, look.left, look.top, colors[3], packed};
	if (state.cutCount) CutLast();
}

// Allocates one more quad.
PaintVertex* Painter::AllocateQuad() {
	// Growing moves the vertices, so a pointer from an earlier call must not be used after this
	// one.
	if (count + 4 > vertices_.size()) vertices_.resize(vertices_.size() * 2);
	count += 4;
	return &vertices_[count - 4];
}

// Keeps what lies left of the line from one point to the other, seen in the plane's own axes. The
// line is stored as the normal of a plane through the camera and both points, so a vertex is
// inside when its dot product with x, y and distance is not negative. On an unrotated interface
// plane, from (0, 0) to (1, 0) gives (0, 1, 0), which keeps y from 0 up.
void Painter::Clip(const ProjectedPlane& plane, Vector2 from, Vector2 to) {
	const Vector3 start = plane.At(from);
	const Vector3 end = plane.At(to);
	// A mirrored plane swaps left and right; a plane seen edge-on shows nothing.
	const float side = Dot(Cross(plane.x, plane.y), plane.origin);
	// For an edge-on plane the dot product is minus the distance, which rejects whatever is in
	// front of the camera.
	const Vector3 line = side == 0 ? Vector3(0, 0, -1) : Cross(start, end) * (side > 0 ? 1.0f : -1.0f);
	// The lines form a stack, of which the state holds a range. Lines left over from a state that
	// was put back are dropped here, so states must be restored in reverse order.
	cuts.resize(static_cast<std::size_t>(state.firstCut + state.cutCount));
	cuts.push_back(line);
	++state.cutCount;
}

void Painter::CutTo(const ProjectedPlane& plane, const Rect& area) {
	// The corners go round counterclockwise, which puts the inside on the left of every side.
	const Vector2 corners[] = {
		{area.left, area.bottom}, {area.right(), area.bottom}, {area.right(), area.top()}, {area.left, area.top()}};
	for (int i = 0; i < 4; ++i) Clip(plane, corners[i], corners[(i + 1) % 4]);
}

void Painter::ResetClip() {
	// Begins an empty range behind the present lines instead of erasing them; they are needed
	// again when an earlier state is put back.
	state.firstCut += state.cutCount;
	state.cutCount = 0;
}

// Culling: what is scrolled out of sight must not keep its texture.
bool Painter::IsCutAway(const ProjectedPlane& plane, const Rect& rect) const {
	if (state.cutCount == 0) return false;
	const Vector3 corners[] = {plane.At(rect.left, rect.bottom), plane.At(rect.right(), rect.bottom),
		plane.At(rect.right(), rect.top()), plane.At(rect.left, rect.top())};
	const auto first = cuts.begin() + state.firstCut;
	// True only if one single line has all four corners on or beyond it. An area outside the clip
	// but not beyond any one line passes, and CutLast removes it.
	return std::any_of(first, first + state.cutCount, [&corners](const Vector3& line) {
		return std::ranges::all_of(corners, [&line](const Vector3& corner) { return Dot(line, corner) <= 0; });
	});
}

void Painter::CutLast() {
	// Sutherland-Hodgman clipping of the last quad. Each line adds at most one vertex.
	constexpr int most = 32;
	PaintVertex corners[2][most];
	// Takes the quad off the array; what is left of it is appended again at the end, so returning
	// early drops it.
	count -= 4;
	std::copy_n(&vertices_[count], 4, corners[0]);
	int number = 4;
	int side = 0;
	for (int i = 0; i < state.cutCount; ++i) {
		const Vector3& line = cuts[static_cast<std::size_t>(state.firstCut + i)];
		float distances[most];
		bool isWhole = true;
		bool isGone = true;
		for (int k = 0; k < number; ++k) {
			const PaintVertex& corner = corners[side][k];
			distances[k] = Dot(line, {corner.x, corner.y, corner.distance});
			isWhole &= distances[k] >= 0;
			isGone &= distances[k] <= 0;
		}
		if (isWhole) continue;
		// A shape that already has 32 corners has no room for another one and is dropped too.
		if (isGone || number == most) return;
		int kept = 0;
		for (int k = 0; k < number; ++k) {
			const int next = (k + 1) % number;
			const PaintVertex& corner = corners[side][k];
			if (distances[k] >= 0) corners[1 - side][kept++] = corner;
			// The edge crosses the line, so a corner is added there. Distances of 3 and -1 give a
			// share of 0.75; the signs differ, so the divisor is never 0.
			if ((distances[k] >= 0) != (distances[next] >= 0))
				corners[1 - side][kept++] = Lerp(
					corner, corners[side][next], distances[k] / (distances[k] - distances[next]));
		}
		side = 1 - side;
		number = kept;
	}
	const PaintVertex* shape = corners[side];
	// Splits the polygon into quads around its first corner, two triangles at a time. Five corners
	// give 0, 1, 2, 3 and then 0, 3, 4, 4, where the repeated corner makes an empty triangle.
	// Fewer than three corners give nothing.
	for (int k = 1; k + 1 < number; k += 2) {
		PaintVertex* quad = AllocateQuad();
		quad[0] = shape[0];
		quad[1] = shape[k];
		quad[2] = shape[k + 1];
		quad[3] = shape[std::min(k + 2, number - 1)];
	}
}

} // namespace velmora
