#pragma once

#include "game/ui/charts/RadarChartGraphic.h"

namespace critters {

// A radar chart: data polygons over a regular background polygon, with one axis for each corner. The RadarChartGraphics
// draw the polygons; this component passes them their values and can animate a change.
class RadarChart : public Component {
public:
	using Values = std::vector<float>;

	int chartCount() const { return static_cast<int>(charts.size()); }
	int vertexCount() const { return vertexCount_; }
	// The first corner points up, the others follow counterclockwise.
	std::vector<Vector2> GetRegularPolygonVertices(float radius) const;

	// Takes one list of values for each data polygon. A call during a transition changes its target, but does not
	// restart its time.
	void UpdateCharts(const std::vector<Values>& values);

	void OnCreated() override;
	void OnUpdate() override;
	void List(Members& m) override;

private:
	int vertexCount_ = 5;
	Ref<RadarChartGraphic> background;
	std::vector<Ref<RadarChartGraphic>> charts;
	float transitionTime = 0.5f;
	bool smoothTransition = false;
	bool isTransitioning = false;
	float elapsedTime = 0;
	std::vector<Values> oldValues;
	std::vector<Values> newValues;
};

} // namespace critters
