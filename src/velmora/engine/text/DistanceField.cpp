/*
 * Turns a coverage bitmap into a signed distance field of half its resolution. It fills two maps
 * of squared distances, one to the shape and one to its surroundings, and spreads each along
 * columns and then rows. The difference of their roots is the signed depth, which is averaged over
 * blocks of two by two pixels and scaled to a byte.
 */
#include "velmora/engine/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace velmora {

namespace {

// Finite, because subtracting two infinities in Meeting would give a not-a-number.
constexpr float Far = 1e10f;

// The one-dimensional squared Euclidean distance transform (Felzenszwalb and Huttenlocher): one pass finds the lower
// envelope of the parabolas, a second samples it.
class Row {
public:
	explicit Row(int longest) : values(longest), centers(longest), borders(longest + 1) {}

	void Transform(float* row, int step, int length) {
		// The row is overwritten in place below, while its old values are still needed.
		for (int i = 0; i < length; ++i) values[i] = row[i * step];
		int last = 0;
		centers[0] = 0;
		borders[0] = -Far;
		borders[1] = Far;
		for (int i = 1; i < length; ++i) {
			// If the new parabola meets the last one at or before the point where that one begins,
			// the last is nowhere the lowest and is dropped.
			float border = Meeting(centers[last], i);
			while (last > 0 && border <= borders[last]) border = Meeting(centers[--last], i);
			centers[++last] = i;
			borders[last] = border;
			borders[last + 1] = Far;
		}
		for (int i = 0, nearest = 0; i < length; ++i) {
			while (borders[nearest + 1] < static_cast<float>(i)) ++nearest;
			const auto away = static_cast<float>(i - centers[nearest]);
			row[i * step] = away * away + values[centers[nearest]];
		}
	}

private:
	// Where the parabolas around two centres cross. With value 4 at 0 and value 0 at 4 this is (0
	// + 16 - 4 - 0) / 8 = 1.5, and both are 6.25 high there.
	float Meeting(int left, int right) const {
		const auto square = [](int value) { return static_cast<float>(value * value); };
		return (values[right] + square(right) - values[left] - square(left)) / static_cast<float>(2 * (right - left));
	}

	std::vector<float> values;
	std::vector<int> centers;
	std::vector<float> borders;
};

void Transform(std::vector<float>& distances, int width, int height) {
	Row row(std::max(width, height));
	// The rows take the columns' squared distances as their start values, which adds up to the
	// distance in the plane.
	for (int x = 0; x < width; ++x) row.Transform(&distances[x], width, height);
	for (int y = 0; y < height; ++y) row.Transform(&distances[static_cast<std::size_t>(y) * width], 1, width);
}

} // namespace

DistanceField DistanceField::Of(const std::vector<std::uint8_t>& coverage, int width, int height, int reach) {
	const int margin = 2 * reach;
	// Rounded up to an even number for the halving: width 5 with reach 4 gives 5 + 16 = 21, hence
	// 22.
	const int fullWidth = (width + 2 * margin + 1) / 2 * 2;
	const int fullHeight = (height + 2 * margin + 1) / 2 * 2;
	std::vector<float> outside(static_cast<std::size_t>(fullWidth) * fullHeight, Far);
	std::vector<float> inside(outside.size(), 0);
	for (int y = 0; y < height; ++y) {
		for (int x = 0; x < width; ++x) {
			const float share = static_cast<float>(coverage[static_cast<std::size_t>(y) * width + x]) / 255;
			if (share == 0) continue;
			const std::size_t at = static_cast<std::size_t>(y + margin) * fullWidth + x + margin;
			// Partial coverage gives the edge's subpixel distance from the pixel's centre.
			const float away = 0.5f - share;
			// A share of 0.75 gives away = -0.25, so outside is 0 and inside 0.0625, a depth of
			// 0.25.
			outside[at] = share == 1 ? 0 : away > 0 ? away * away : 0;
			inside[at] = share == 1 ? Far : away < 0 ? away * away : 0;
		}
	}
	Transform(outside, fullWidth, fullHeight);
	Transform(inside, fullWidth, fullHeight);

	DistanceField field{fullWidth / 2, fullHeight / 2, {}};
	field.pixels.reserve(static_cast<std::size_t>(field.width) * field.height);
	for (int y = 0; y < field.height; ++y) {
		for (int x = 0; x < field.width; ++x) {
			float sum = 0;
			for (const int offset : {0, 1, fullWidth, fullWidth + 1}) {
				const std::size_t at = static_cast<std::size_t>(y) * 2 * fullWidth + static_cast<std::size_t>(x) * 2 +
					offset;
				sum += std::sqrt(inside[at]) - std::sqrt(outside[at]);
			}
			// With reach 4 the margin is 8: a depth of -8 gives 0, the edge 0.5 and thus 128, and
			// a depth of 8 gives 255.
			const float depth = sum / 4 / static_cast<float>(2 * margin) + 0.5f;
			field.pixels.push_back(static_cast<std::uint8_t>(std::clamp(depth, 0.0f, 1.0f) * 255 + 0.5f));
		}
	}
	return field;
}

} // namespace velmora
