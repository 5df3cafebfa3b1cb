#pragma once

#include "Figure.h"

namespace Content {

// Composes the figure of a merged critter, adult or baby, from the layers of two species:
// - the parent with the greater body weight gives body, limbs, head and face, the first one when they are equal;
// - every other slot (tail, back, ears ...) comes from the parent with the greater weight for it; a tie goes to the
//   parent that does not give the body;
// - main colours come from the parent that does not give the body, belly and accents from where each layer came from.
// Species list their weights in `data-weights`. A slot without a weight is never passed on to another's body.
class Merge {
public:
	// Both figures must be of the same age. Babies use the weights of their adults.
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
