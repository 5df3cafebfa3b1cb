#pragma once

#include "engine/picture/Graphic.h"
#include "engine/scene/Object.h"

// The triangle fan of one polygon. Vertex 0 is the centre; each wedge has two outer vertices of its own.
struct RadarMesh {
	struct Vertex {
		Vector2 position;
		// Within its wedge: x for the centre, y and z for the two corners.
		Vector3 barycentric;
		// For an outline drawn from the barycentric coordinates: the cosine of the corner's angle, times its value.
		float thicknessFactor = 0;
	};

	std::vector<Vertex> vertices;
	std::vector<std::array<int, 3>> triangles;
};

// One polygon of the RadarChart above it: the background, or one set of values. It is a triangle fan in its tint, with
// an outline.
class RadarChartGraphic : public Graphic {
public:
	static constexpr int MinVertexCount = 3;
	static constexpr int MaxVertexCount = 10;
	static constexpr float MinVertexValue = 0.05f;
	static constexpr float MaxVertexValue = 1;

	// Corners that a graph gains get random values.
	void SetVertexCount(int count);
	// Each is kept between the limits.
	void SetValues(std::span<const float> newValues);
	// Around the pivot, counterclockwise. Empty without a chart.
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
