#include "game/ui/rewards/SimpleSplinePath.h"

#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Screen.h"

namespace critters {

SimpleSplinePath::SimpleSplinePath(const Vector3& start, const Vector3& end, float height, int resolution)
	: points{start, Lerp(start, end, 0.5f) + Vector3(0, height), end}, resolution(std::max(resolution, 2)) {}

Vector3 SimpleSplinePath::GetPoint(float t) const {
	t = std::clamp(t, 0.0f, 1.0f);
	return Lerp(Lerp(points[0], points[1], t), Lerp(points[1], points[2], t), t);
}

std::vector<Vector3> SimpleSplinePath::GetPoints() const {
	std::vector<Vector3> sampled;
	for (int i = 0; i < resolution; ++i)
		sampled.push_back(GetPoint(static_cast<float>(i) / static_cast<float>(resolution - 1)));
	return sampled;
}

std::vector<Vector3> SimpleSplinePath::CreateRandomPath(
	const Vector3& start, const Vector3& end, const Variation& variation) {
	RandomEngine random;
	SimpleSplinePath path(start, end, random.Range(variation.minHeight, variation.maxHeight), variation.resolution);
	path.points[1].x += random.Range(-variation.horizontalVariation, variation.horizontalVariation);
	path.points[1].z += random.Range(-variation.horizontalVariation, variation.horizontalVariation);
	return path.GetPoints();
}

Tween SimpleSplinePath::PathTween(
	Object& target, const Vector3& start, const Vector3& end, double duration, Variation variation, Easing easeType) {
	variation.minHeight *= Screen::Width;
	variation.maxHeight *= Screen::Width;
	variation.horizontalVariation *= Screen::Width;
	return MoveAlong(target, CreateRandomPath(start, end, variation), duration).SetEasing(easeType);
}

} // namespace critters
