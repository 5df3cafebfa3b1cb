#pragma once

#include "engine/ui/LayoutGroup.h"

// What rows and columns share. Along the line children get what they wish; when room is short, they shrink towards what
// they need, all by the same share.
class LineLayout : public LayoutGroup {
public:
	float spacing = 0;
	// Children are as broad as the line.
	bool fillBreadth = false;
	// Room that nobody wishes is divided among the children instead of staying empty.
	bool shareRoom = false;

	void List(Members& m) override;

protected:
	struct Measurements {
		int count = 0;
		float needed = 0;
		float wished = 0;

		void Add(float need, float preferred, float scale);
	};
	struct Division {
		float share = 1; // from needed to wished
		float extra = 0;

		float Length(float need, float preferred, float scale) const;
	};

	float Gaps(int count) const { return count > 1 ? spacing * static_cast<float>(count - 1) : 0; }
	Division Divide(const Measurements& measurements, float room) const;
	// What the children take of the line, gaps included.
	float Used(const Measurements& measurements, const Division& division) const;
	float Breadth(float need, float preferred, float room) const;
};
