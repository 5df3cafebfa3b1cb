/*
 * Draws each quad at a fractional animation frame, blending its corners between two baked frames.
 * Draw takes the frame, tint and cutout from the shared properties and places the quads on the
 * plane that the painter supplies for the object.
 */
#include "game/battle/effects/VatMesh.h"

#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// Frame 2.25 gives index 2 and share 0.25, a quarter of the way from frame 2 to 3. On the last
// frame the second index is capped, so it blends with itself. The list must not be empty.
VatMesh::Vertices VatMesh::Quad::At(float frame) const {
	const float exact = std::clamp(frame, 0.0f, static_cast<float>(frames.size() - 1));
	const auto index = static_cast<std::size_t>(exact);
	const Vertices& from = frames[index];
	const Vertices& to = frames[std::min(index + 1, frames.size() - 1)];
	const double share = exact - static_cast<float>(index);
	return {LerpValues(from.lowerLeft, to.lowerLeft, share), LerpValues(from.lowerRight, to.lowerRight, share),
		LerpValues(from.upperLeft, to.upperLeft, share)};
}

void VatMesh::List(Members& m) {
	m("quads", quads)("_CurrentFrame", properties.currentFrame)("_Tint", properties.tint);
	m("_CutoutValue", properties.cutoutValue);
}

void VatMesh::Draw(Painter& painter) {
	const ProjectedPlane plane = painter.FacingPlaneOf(object().transform());
	for (const Quad& quad : quads) {
		// Empty quads are skipped because At cannot handle them. The comparison is strict, so a
		// quad with dissolveAt 1 is still drawn at a cutout value of 1.
		if (quad.frames.empty() || properties.cutoutValue > quad.dissolveAt) continue;
		const auto [corner, right, up] = quad.At(properties.currentFrame);
		painter.DrawSprite(
			plane.Inner(corner, right - corner, up - corner), quad.sprite, {0, 0, 1, 1}, properties.tint);
	}
}

} // namespace critters
