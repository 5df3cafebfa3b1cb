#pragma once

#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// The mesh of one polygon: a triangle fan around vertex 0. Neighbouring triangles share no outer vertices, since their
// barycentric coordinates differ.
struct RadarMesh {
	struct Vertex {
		Vector2 position;
		// Barycentric coordinates within the triangle: x belongs to the centre, y and z to the two outer vertices.
		Vector3 barycentric;
		// For a shader that draws the outline: the cosine of the polygon's angle at this corner, times the corner's
		// value.
		float thicknessFactor = 0;
	};

	std::vector<Vertex> vertices;
	std::vector<std::array<int, 3>> triangles;
};

// Draws one polygon of a RadarChart, either the regular background or one set of values, filled with its tint and
// outlined.
class RadarChartGraphic : public Graphic {
public:
	static constexpr int MinVertexCount = 3;
	static constexpr int MaxVertexCount = 10;
	static constexpr float MinVertexValue = 0.05f;
	static constexpr float MaxVertexValue = 1;

	// Corners that are added to a data polygon start with random values.
	void SetVertexCount(int count);
	// Clamps each value between MinVertexValue and MaxVertexValue.
	void SetValues(std::span<const float> newValues);
	// The corners relative to the pivot, counterclockwise. Empty unless it lies below a RadarChart.
	std::vector<Vector2> Corners() const;
	RadarMesh BuildMesh() const;

	void OnCreated() override { SetVertexCount(vertexCount); }
	void Draw(Painter& painter) override;
	void List(Members& m) override;

private:
	void UpdateValues();

	int vertexCount = 5;
	bool isGraph = false;
	std::vector<float> values;
	Color outlineColor = Ink;
	float outlineWidth = 5;
};

} // namespace critters
