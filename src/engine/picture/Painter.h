#pragma once

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/picture/Look.h"
#include "engine/picture/ProjectedPlane.h"
#include "engine/picture/Sprite.h"

#include <vector>

class Transform;
struct SpriteSource;

// How a quad looks: the part of a page that it shows, 64 steps for each pixel, and how the page is read.
struct PaintLook {
	std::uint16_t left = 0;
	std::uint16_t top = 0;
	std::uint16_t right = 0;
	std::uint16_t bottom = 0;
	std::uint8_t page = 0;
	std::uint8_t kind = 0;      // see PaintKind
	std::uint8_t edge = 0; // letters: where in the field their edge lies, 255 is the innermost; pictures: flatness
	std::uint8_t sharpness = 0; // letters: 32 steps for each doubling of pixels per field
};

namespace PaintKind {
constexpr std::uint8_t Grey = 4;
constexpr std::uint8_t Flat = 8;
constexpr std::uint8_t Glow = 16;
// A letter's field lies in one of the page's four channels, whose number stands in the lowest bits.
constexpr std::uint8_t Glyph = 32;
// Only the outline, without what lies inside the letter.
constexpr std::uint8_t Ring = 64;

std::uint8_t Of(Look look);
} // namespace PaintKind

// One corner of a quad, as the graphics device reads it. The parts of a number follow each other from its lowest byte.
struct PaintVertex {
	float x, y, distance;
	std::uint16_t u, v;
	std::uint32_t color; // red, green, blue, alpha
	std::uint32_t look; // page, kind, edge, sharpness
};

// Takes the pictures of one frame in the order of the tree and makes them one list of quads, sorted for drawing: the
// world from far to near, then the interface. It knows no graphics device. Masks and partly filled images are cut here,
// so nothing interrupts the list.
class Painter {
public:
	// Orders of drawing below those of all canvases.
	static constexpr int BehindWorld = -100000;
	static constexpr int World = -50000;

	// What holds for the object that is drawn now, and all below it.
	struct State {
		float alpha = 1;
		bool inInterface = false;
		bool hidesOwn = false; // the object's own graphics are not drawn
		bool hasDepth = false; // all below is sorted as if it stood at this depth
		float depth = 0;
		int order = World;
		int firstCut = 0;
		int cutCount = 0;
	};
	State state;

	Painter();
	~Painter();

	// Begins a frame: the world seen through this view of a camera, or no world at all.
	void Begin(const Affine3* view);
	// Sorts what was drawn.
	void End();

	bool drawsWorld() const { return showsWorld; }
	// How far from the camera, along its direction, an object stands.
	float DepthOf(const Transform& transform) const;

	// How the screen sees an object's place. In the world, 256 units of a picture are one of the world.
	ProjectedPlane PlaneOf(const Transform& transform) const;
	static constexpr float PictureUnitsPerWorldUnit = 256;
	// The same, but in the world it is turned towards the camera. What is mirrored stays so.
	ProjectedPlane FacingPlaneOf(const Transform& transform) const;

	// Says that what follows belongs to this place in the order of drawing. False when it is out of sight: behind the
	// camera, or in a world that is not drawn. The walk through the tree asks for every object; only who draws things
	// at several depths has to.
	bool StandAt(const Transform& transform);

	// A picture in an area of the sheet. With borders, its corners keep their size.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint,
		Look look = Look::Normal);
	// As large as it was drawn, its pivot at the sheet's origin.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Color& tint, Look look = Look::Normal);
	// The same with several looks at once: a sum of PaintKind. The flatness says how far the picture's own colours give
	// way to the tint, 255 wholly.
	void DrawSprite(const ProjectedPlane& plane, const Sprite& sprite, const Rect& area, const Color& tint,
		std::uint8_t kind, std::uint8_t flatness = 0);
	void DrawRectangle(const ProjectedPlane& plane, const Rect& area, const Color& tint, Look look = Look::Normal);

	// Cuts all that follows to one side of a line: what lies left of the way from one point to the other stays. Ends
	// with the state that it was set in, or when the former state is put back.
	void Cut(const ProjectedPlane& plane, Vector2 from, Vector2 to);
	void CutTo(const ProjectedPlane& plane, const Rect& area);
	// Forgets the cuts made so far, for what is drawn apart.
	void DropCuts();

	// For letters and others that know their corners: the lower left one, the way to the right and the way up. Colours
	// stand lower left, lower right, upper right, upper left.
	void Add(const Vector3& corner, const Vector3& right, const Vector3& up, const PaintLook& look,
		const std::uint32_t (&colors)[4]);
	// With the alpha that holds now.
	std::uint32_t Packed(const Color& color) const;

	// The frame's quads in their order.
	struct Run {
		std::uint32_t first;
		std::uint32_t count;
	};
	const std::vector<PaintVertex>& vertices() const { return vertices_; }
	const std::vector<Run>& runs() const { return runs_; }
	std::size_t quadCount() const { return count / 4; }

private:
	// Quads that belong to one place in the order of drawing.
	struct Stretch {
		int order;
		float depth;
		std::uint32_t first;
		std::uint32_t end;
	};
	struct Span;

	void StandAt(int order, float depth);
	void DrawSliced(
		const ProjectedPlane& plane, const SpriteSource& source, const Rect& area, PaintLook look, std::uint32_t color);
	void Add(const ProjectedPlane& plane, Span u, Span v, PaintLook look, std::uint32_t color);
	void CutLast();
	bool IsCutAway(const ProjectedPlane& plane, const Rect& rect) const;
	PaintVertex* Room();

	Affine3 view;
	Vector3 right; // of the camera, as long as a unit at distance 1 is wide on the screen
	bool showsWorld = false;
	std::vector<PaintVertex> vertices_; // as large as ever needed
	std::size_t count = 0;
	std::vector<Stretch> stretches;
	std::vector<Run> runs_;
	std::vector<Vector3> cuts;
};
