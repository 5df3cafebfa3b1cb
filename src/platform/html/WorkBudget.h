#pragma once

#include "base/Exception.h"

#include <cstddef>

namespace Velmora::Html {

EXCEPTION(PageTooComplexException, Exception);

// Pages are outside input, and a small page can ask for a great deal of work: every rule against every element, a
// placeholder in every row for every cell. Steps that multiply are paid from a budget, so such a page ends in an error
// instead of a hang. Steps are counted, not timed, so a page fares the same on every device.
class WorkBudget {
public:
	// Several times what an ordinary page of a megabyte takes.
	static constexpr std::size_t DefaultSteps = 10'000'000;

	explicit WorkBudget(std::size_t steps = DefaultSteps) : remaining(steps) {}

	void Spend(std::size_t steps = 1) {
		if (steps > remaining) throw PageTooComplexException("The page is too complex to style, lay out or copy");
		remaining -= steps;
	}
	// For copying or scanning a text.
	void SpendOnText(std::size_t bytes) { Spend(1 + bytes / 16); }

private:
	std::size_t remaining;
};

} // namespace Velmora::Html
