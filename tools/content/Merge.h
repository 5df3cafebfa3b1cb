#pragma once

#include "Figure.h"

namespace Content {

// Puts two species together into one critter, adult or baby:
// - the parent with the greater body weight gives body, limbs, head and face, the first one when they are equal;
// - every other slot (tail, back, ears ...) comes from the parent for whom it matters more;
// - main colours come from the parent that does not give the body, belly and accents from where each layer came from.
// Species say in `data-weights` how much a slot matters to them: without it they never pass it on.
class Merge {
public:
	// Both parents in the same age; a baby's weights are those of the adults.
	Merge(const Figure& first, const Figure& second, const char* firstWeights, const char* secondWeights);

	Figure Compose(std::string name) const;

private:
	bool ComesFromOther(std::string_view slot) const;
	void MoveIntoBase(FigureLayer& layer) const;
	void MixPatterns(std::vector<FigureLayer>& layers) const;
	std::string MixColours() const;

	const Figure* base_;
	const Figure* other_;
	const char* baseWeights_;
	const char* otherWeights_;
};

} // namespace Content
