/*
 * Feeds lists of values to the polygon graphics, at once or blended over transitionTime. OnCreated
 * fixes the number of corners and sizes both value buffers, so it must run before UpdateCharts.
 * UpdateCharts writes only the targets in newValues; OnUpdate blends towards them from oldValues.
 */
#include "game/ui/charts/RadarChart.h"

#include "velmora/engine/Time.h"

#include <numbers>

namespace critters {

void RadarChart::OnCreated() {
	vertexCount_ = std::clamp(vertexCount_, RadarChartGraphic::MinVertexCount, RadarChartGraphic::MaxVertexCount);
	if (background) background->SetVertexCount(vertexCount_);
	for (const auto& chart : charts)
		if (chart) chart->SetVertexCount(vertexCount_);
	oldValues = newValues = std::vector(charts.size(), Values(vertexCount_));
}

std::vector<Vector2> RadarChart::GetRegularPolygonVertices(float radius) const {
	constexpr float Pi = std::numbers::pi_v<float>;
	std::vector<Vector2> corners;
	for (int i = 0; i < vertexCount_; ++i) {
		// Adding Pi / 2 turns the first corner upwards: five corners lie at 90, 162, 234, 306 and
		// 18 degrees.
		const float angle = 2 * Pi / static_cast<float>(vertexCount_) * static_cast<float>(i) + Pi / 2;
		corners.emplace_back(std::cos(angle) * radius, std::sin(angle) * radius);
	}
	return corners;
}

void RadarChart::UpdateCharts(const std::vector<Values>& values) {
	for (std::size_t i = 0; i < std::min(charts.size(), values.size()); ++i) {
		if (!charts[i]) continue;
		// A list that is too short leaves the remaining corners at their earlier targets, and
		// surplus values are dropped.
		std::copy_n(values[i].begin(), std::min(values[i].size(), newValues[i].size()), newValues[i].begin());
		if (!smoothTransition) charts[i]->SetValues(newValues[i]);
	}
	isTransitioning = smoothTransition;
}

void RadarChart::OnUpdate() {
	if (!isTransitioning) return;
	elapsedTime += static_cast<float>(Clock().frameTime);
	isTransitioning = elapsedTime < transitionTime;
	// The last step uses exactly 1, so the targets are met, and a transitionTime of 0 never
	// becomes a divisor.
	const float share = isTransitioning ? elapsedTime / transitionTime : 1;
	for (std::size_t i = 0; i < charts.size(); ++i) {
		Values shown;
		for (int corner = 0; corner < vertexCount_; ++corner)
			shown.push_back(std::lerp(oldValues[i][corner], newValues[i][corner], share));
		if (charts[i]) charts[i]->SetValues(shown);
	}
	if (isTransitioning) return;
	oldValues = newValues;
	elapsedTime = 0;
}

void RadarChart::List(Members& m) {
	m("vertexCount", vertexCount_)("background", background)("charts", charts);
	m("transitionTime", transitionTime)("smoothTransition", smoothTransition);
}

} // namespace critters
