#pragma once

#include "velmora/engine/ui/LayoutGroup.h"

namespace velmora {

// Base class of Row and Column. Along the main axis children get their preferred size; when space is short, they all
// shrink toward their minimum by the same fraction.
class LineLayout : public LayoutGroup {
public:
	float spacing = 0;
	// Stretches the children along the cross axis.
	bool fillBreadth = false;
	// Divides the spare space evenly among the children instead of leaving it empty.
	bool shareRoom = false;

	void List(Members& m) override;

protected:
	struct Measurements {
		int count = 0;
		float minimumSum = 0;
		float preferredSum = 0;

		void Add(float minimum, float preferred, float scale);
	};
	struct Division {
		float share = 1; // 0: minimum size, 1: preferred size
		float extra = 0;

		float Length(float minimum, float preferred, float scale) const;
	};

	float Gaps(int count) const { return count > 1 ? spacing * static_cast<float>(count - 1) : 0; }
	Division Divide(const Measurements& measurements, float room) const;
	// What the children take of the line, gaps included.
	float Used(const Measurements& measurements, const Division& division) const;
	float Breadth(float minimum, float preferred, float room) const;
};

} // namespace velmora
