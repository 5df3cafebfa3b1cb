#include "game/ui/charts/RadarChartGraphic.h"

#include "base/random/Random.h"
#include "engine/picture/Painter.h"
#include "game/ui/charts/RadarChart.h"

namespace {

// The painter knows only quads, so a triangle is its bounding box clipped by its three edges.
void DrawWedge(Painter& painter, const ProjectedPlane& plane, Vector2 from, Vector2 to, const Color& color) {
	const Painter::State before = painter.state;
	painter.Cut(plane, {}, from);
	painter.Cut(plane, from, to);
	painter.Cut(plane, to, {});
	const float reach = std::max(from.length(), to.length());
	painter.DrawRectangle(plane, {-reach, -reach, 2 * reach, 2 * reach}, color);
	painter.state = before;
}

void DrawLine(
	Painter& painter, const ProjectedPlane& plane, Vector2 from, Vector2 to, float width, const Color& color) {
	const float length = (to - from).length();
	if (length <= 0) return;
	const Vector2 along = (to - from) * (1 / length);
	painter.DrawRectangle(plane.Inner(from, along, {-along.y, along.x}), {0, -width / 2, length, width}, color);
}

} // namespace

void RadarChartGraphic::SetVertexCount(int count) {
	vertexCount = std::clamp(count, MinVertexCount, MaxVertexCount);
	if (isGraph) UpdateValues();
}

void RadarChartGraphic::UpdateValues() {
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
	for (std::size_t i = 0; i < std::min(corners.size(), values.size()); ++i) corners[i] = corners[i] * values[i];
	return corners;
}

void RadarChartGraphic::Draw(Painter& painter) {
	const auto corners = Corners();
	const ProjectedPlane plane = painter.PlaneOf(object().transform());
	const auto next = [&](std::size_t i) { return corners[(i + 1) % corners.size()]; };
	for (std::size_t i = 0; i < corners.size(); ++i) DrawWedge(painter, plane, corners[i], next(i), tint());
	for (std::size_t i = 0; i < corners.size(); ++i)
		DrawLine(painter, plane, corners[i], next(i), outlineWidth, outlineColor);
}

void RadarChartGraphic::List(Members& m) {
	Graphic::List(m);
	m("vertexCount", vertexCount)("isGraph", isGraph)("values", values);
	m("outlineColor", outlineColor)("outlineWidth", outlineWidth);
}
