#pragma once

#include "velmora/engine/math/Color.h"
#include "velmora/engine/math/Rect.h"
#include "velmora/engine/picture/Look.h"
#include "velmora/engine/picture/ProjectedPlane.h"
#include "velmora/engine/picture/Sprite.h"

#include <vector>

namespace velmora {

class Transform;
struct SpriteSource;
struct TexturePage;

// The texturing of a quad: its texture coordinates, in 1/64 pixel, its layer of the texture array, and its shading.
struct PaintLook {
	std::uint16_t left = 0;
	std::uint16_t top = 0;
	std::uint16_t right = 0;
	std::uint16_t bottom = 0;
	std::uint8_t page = 0;
	std::uint8_t kind = 0;      // see PaintKind
	std::uint8_t edge = 0;      // glyphs: the distance field's threshold, 255 is innermost; sprites: flatness
	std::uint8_t sharpness = 0; // glyphs: anti-aliasing slope, as 32 * log2(screen pixels per field range)
};

namespace PaintKind {
constexpr std::uint8_t Grey = 4;
constexpr std::uint8_t Flat = 8;
constexpr std::uint8_t Glow = 16;
// A glyph's distance field lies in one of the page's four channels, whose index is in the lowest two bits.
constexpr std::uint8_t Glyph = 32;
// Only the outline, without the glyph's interior.
constexpr std::uint8_t Ring = 64;

std::uint8_t Of(Look look);
} // namespace PaintKind

// The vertex format that the GPU reads. Packed fields list their parts from the lowest byte up.
struct PaintVertex {
	float x, y, distance;
	std::uint16_t u, v;
	std::uint32_t color; // red, green, blue, alpha
	std::uint32_t look; // page, kind, edge, sharpness
};

// The sprite batch: collects the quads of one frame in tree order and sorts them for drawing, the world back to front
// and then the interface. It makes no GPU calls. Masks and partial fills are clipped here on the CPU, so nothing breaks
// the batch.
class Painter {
public:
	// Sorting orders below those of all canvases.
	static constexpr int BehindWorld = -100000;
	static constexpr int World = -50000;

	// The drawing state that the current object passes on to its descendants.
	struct State {
		float alpha = 1;
		bool inInterface = false;
		bool hidesOwn = false; // the object's own graphics are not drawn
		bool hasDepth = false; // all descendants sort at this depth
		float depth = 0;
		int order = World;
		int firstCut = 0;
		int cutCount = 0;
	};
	State state;

	Painter();
	~Painter();

	// Begins a frame with a camera's view-projection matrix; with null, the world is not drawn.
	void Begin(const Affine3* view);
	// Sorts what was drawn.
	void End();

	bool drawsWorld() const { return showsWorld; }
	// An object's distance from the camera along the view direction.
	float DepthOf(const Transform& transform) const;

	// Projects an object's local xy plane to the screen. In the world, 256 sprite units are one world unit.
	ProjectedPlane PlaneOf(const Transform& transform) const;
	static constexpr float PictureUnitsPerWorldUnit = 256;
	// The same as a billboard: in the world it faces the camera. Mirroring is preserved.
	ProjectedPlane FacingPlaneOf(const Transform& transform) const;

	// Sets the sort key of the quads that follow. False when the object is culled: behind the camera, or in a world
	// that is not drawn. SceneDrawing calls it for every object; only a component that draws at several depths has to
	// call it itself.
	bool SetSortKey(const Transform& transform);

	// Draws a sprite into a rectangle of the plane. A nine-slice sprite keeps the size of its corners.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint,
		Look look = Look::Normal);
	// At its native size, with its pivot at the plane's origin.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Color& tint, Look look = Look::Normal);
	// The same with a combination of PaintKind flags. The flatness blends the sprite's colours toward the tint, 255
	// entirely.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint,
		std::uint8_t kind, std::uint8_t flatness = 0);
	void DrawRectangle(const ProjectedPlane& plane, const Rect& area, const Color& tint, Look look = Look::Normal);

	// Adds a clip line: of all that follows, only what lies left of the directed line is kept. It is part of the state,
	// so restoring an earlier state removes it.
	void Clip(const ProjectedPlane& plane, Vector2 from, Vector2 to);
	void CutTo(const ProjectedPlane& plane, const Rect& area);
	// Removes all clip lines, for a canvas that is sorted separately.
	void ResetClip();

	// Adds a raw quad, as glyphs do: its lower left corner and its two edge vectors. The colours are ordered lower
	// left, lower right, upper right, upper left.
	void Add(const Vector3& corner, const Vector3& right, const Vector3& up, const PaintLook& look,
		const std::uint32_t (&colors)[4]);
	// A vertex colour, multiplied by the current alpha.
	std::uint32_t Packed(const Color& color) const;

	// A range of vertices. The runs, in order, are the sorted frame.
	struct Run {
		std::uint32_t first;
		std::uint32_t count;
	};
	const std::vector<PaintVertex>& vertices() const { return vertices_; }
	const std::vector<Run>& runs() const { return runs_; }
	std::size_t quadCount() const { return count / 4; }

private:
	// Consecutive quads with the same sort key.
	struct Stretch {
		int order;
		float depth;
		std::uint32_t first;
		std::uint32_t end;
	};
	struct Span;

	void SetSortKey(int order, float depth);
	static const TexturePage* FindPage(const ProjectedPlane& plane, const SpriteSource& source, const Rect& area);
	void DrawTile(
		const ProjectedPlane& plane, const SpriteSource& source, const Rect& area, PaintLook look, std::uint32_t color);
	void DrawSliced(
		const ProjectedPlane& plane, const SpriteSource& source, const Rect& area, PaintLook look, std::uint32_t color);
	void Add(const ProjectedPlane& plane, Span u, Span v, PaintLook look, std::uint32_t color);
	void CutLast();
	bool IsCutAway(const ProjectedPlane& plane, const Rect& rect) const;
	PaintVertex* AllocateQuad();

	Affine3 view;
	Vector3 right; // the camera's right vector, scaled by its focal length in screen units
	bool showsWorld = false;
	std::vector<PaintVertex> vertices_; // never shrinks
	std::size_t count = 0;
	std::vector<Stretch> stretches;
	std::vector<Run> runs_;
	std::vector<Vector3> cuts;
};

} // namespace velmora
