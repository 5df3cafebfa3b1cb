#pragma once

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/text/TextBlock.h"

namespace velmora {

struct CornerColors;

// Draws a laid-out text in whole passes (highlights, shadow, outline, glyphs), so that no glyph's outline covers its
// neighbour.
class TextPainter {
public:
	TextPainter(Painter& painter, const ProjectedPlane& plane, TextBlock& block);

	Color color;
	const CornerColors* gradient = nullptr;
	std::string_view icons;
	std::uint32_t visibleCharacters = 0;
	bool isBold = false;

	// Lengths are in ems.
	void DrawMarks();
	void DrawShadow(float reach, Vector2 offset, const Color& shadowColor);
	void DrawOutline(float reach, const Color& outlineColor);
	void DrawGlyphs();

private:
	struct Pass {
		Vector2 offset;
		float reach = 0;
		std::uint8_t kind = 0;
	};

	bool isHidden(const TextGlyph& glyph) const { return glyph.character >= visibleCharacters; }
	void DrawGlyph(TextGlyph& glyph, const Pass& pass, const std::uint32_t (&colors)[4]);
	void DrawIcon(const TextGlyph& glyph);
	std::uint8_t EdgeFor(float size, float reach);

	Painter& painter;
	const ProjectedPlane plane;
	TextBlock& block;
	float pixelsPerUnit;

	// Cached for the last glyph; most texts have one size.
	float measuredSize = 0;
	float steepness = 1;
	std::uint8_t sharpness = 0;
};

} // namespace velmora
