#pragma once

#include "game/ui/charts/RadarChartGraphic.h"

// A radar chart: a regular polygon with data polygons over it, whose corners reach out by their values. New values can
// ease in. The polygons draw themselves; this holds the corners' directions and the transition.
class RadarChart : public Component {
public:
	using Values = std::vector<float>;

	int chartCount() const { return static_cast<int>(charts.size()); }
	int vertexCount() const { return vertexCount_; }
	// The first corner points up, the others follow counterclockwise.
	std::vector<Vector2> GetRegularPolygonVertices(float radius) const;

	// One list for each data polygon. During a transition the target changes and the time runs on.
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
