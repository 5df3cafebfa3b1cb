/*
 * Turns the values of one polygon into a triangle fan and paints it with clipped rectangles.
 * Corners takes the regular polygon from the RadarChart above it and pulls the corners inwards by
 * their values; BuildMesh makes the fan from them, and Draw paints that mesh anew on each call.
 * SetVertexCount fixes the length of a data polygon's list, and SetValues overwrites entries but
 * never adds any.
 */
#include "game/ui/charts/RadarChartGraphic.h"

#include "game/ui/charts/RadarChart.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/picture/Painter.h"

namespace critters {

namespace {

// Returns the zero vector for points that practically coincide, instead of dividing by a length
// near zero.
Vector2 DirectionOf(Vector2 way) {
	constexpr float MinDirectionLength = 0.00001f;
	const float length = way.length();
	return length < MinDirectionLength ? Vector2() : way * (1 / length);
}

// The painter draws only rectangles, so a triangle is its bounding rectangle clipped by the triangle's three edges.
void DrawWedge(Painter& painter, const ProjectedPlane& plane, Vector2 from, Vector2 to, const Color& color) {
	const Painter::State before = painter.state;
	painter.Clip(plane, {}, from);
	painter.Clip(plane, from, to);
	painter.Clip(plane, to, {});
	// The square around the centre reaches as far as the more distant point, so it covers the
	// whole triangle before clipping.
	const float reach = std::max(from.length(), to.length());
	painter.DrawRectangle(plane, {-reach, -reach, 2 * reach, 2 * reach}, color);
	painter.state = before;
}

void DrawLine(
	Painter& painter, const ProjectedPlane& plane, Vector2 from, Vector2 to, float width, const Color& color) {
	const float length = (to - from).length();
	if (length <= 0) return;
	const Vector2 along = (to - from) * (1 / length);
	// The inner plane starts at from, with its x axis along the line. A width of 5 therefore
	// covers -2.5 to 2.5 across it.
	painter.DrawRectangle(plane.Inner(from, along, {-along.y, along.x}), {0, -width / 2, length, width}, color);
}

} // namespace

void RadarChartGraphic::SetVertexCount(int count) {
	vertexCount = std::clamp(count, MinVertexCount, MaxVertexCount);
	if (isGraph) UpdateValues();
}

void RadarChartGraphic::UpdateValues() {
	// An empty list starts at the minimum throughout, so random values only complete a partial
	// one: three values and a vertexCount of 5 get two random ones.
	if (values.empty()) values.assign(vertexCount, MinVertexValue);
	while (std::ssize(values) < vertexCount) values.push_back(Random::Range(MinVertexValue, MaxVertexValue));
	values.resize(vertexCount);
	for (float& value : values) value = std::clamp(value, MinVertexValue, MaxVertexValue);
}

void RadarChartGraphic::SetValues(std::span<const float> newValues) {
	for (std::size_t i = 0; i < std::min(values.size(), newValues.size()); ++i)
		values[i] = std::clamp(newValues[i], MinVertexValue, MaxVertexValue);
}

std::vector<Vector2> RadarChartGraphic::Corners() const {
	const auto* chart = object().FindInParents<RadarChart>();
	if (!chart) return {};
	auto corners = chart->GetRegularPolygonVertices(std::min(area().width, area().height) / 2);
	corners.resize(std::min<std::size_t>(corners.size(), vertexCount));
	// In an area of 100 by 60 the radius is 30, and a value of 0.5 puts its corner 15 from the
	// centre. Corners without a value stay at the full radius.
	for (std::size_t i = 0; i < std::min(corners.size(), values.size()); ++i) corners[i] = corners[i] * values[i];
	return corners;
}

RadarMesh RadarChartGraphic::BuildMesh() const {
	const std::vector<Vector2> corners = Corners();
	const int count = static_cast<int>(corners.size());
	const auto thicknessAt = [&](int corner) {
		if (!isGraph) return 1.0f;
		const Vector2 back = DirectionOf(corners[(corner + count - 1) % count] - corners[corner]);
		const Vector2 ahead = DirectionOf(corners[(corner + 1) % count] - corners[corner]);
		return (back.x * ahead.x + back.y * ahead.y) * values[corner];
	};
	RadarMesh mesh;
	mesh.vertices.push_back({{}, {1, 0, 0}});
	for (int corner = 0; corner < count; ++corner) {
		const int next = (corner + 1) % count;
		const int previous = (corner + count - 1) % count;
		mesh.vertices.push_back({corners[corner], {0, 0, 1}, thicknessAt(corner)});
		mesh.vertices.push_back({corners[next], {0, 1, 0}, thicknessAt(next)});
		// Corner i owns the vertices 2i + 1 and 2i + 2, so this triangle joins the previous corner
		// to the current one. With five corners, corner 0 gives {0, 10, 9}, whose outer vertices
		// are added only later in the loop.
		mesh.triangles.push_back({0, 2 * previous + 2, 2 * previous + 1});
	}
	return mesh;
}

// There is no outline shader: the outline is drawn as one line along the outer edge of each triangle.
void RadarChartGraphic::Draw(Painter& painter) {
	const RadarMesh mesh = BuildMesh();
	const ProjectedPlane plane = painter.PlaneOf(object().transform());
	const auto at = [&](int vertex) { return mesh.vertices[vertex].position; };
	// All areas are filled before the first line is drawn, since a later wedge could otherwise
	// cover part of a neighbour's outline.
	for (const auto& [centre, to, from] : mesh.triangles) DrawWedge(painter, plane, at(from), at(to), tint());
	for (const auto& [centre, to, from] : mesh.triangles)
		DrawLine(painter, plane, at(from), at(to), outlineWidth, outlineColor);
}

void RadarChartGraphic::List(Members& m) {
	Graphic::List(m);
	m("vertexCount", vertexCount)("isGraph", isGraph)("values", values);
	m("outlineColor", outlineColor)("outlineWidth", outlineWidth);
}

} // namespace critters
