#pragma once

#include "velmora/base/Exception.h"

#include <cstddef>

namespace velmora::Html {

EXCEPTION(PageTooComplexException, Exception);

// Limits the work that a page can cause. Pages are untrusted, and even a small one can require excessive work, since
// some costs multiply: each rule is matched against each element, for example. Costly steps are counted, and a page
// that exceeds the budget fails with an exception instead of freezing the app. Counting steps instead of time gives the
// same result on every device.
class WorkBudget {
public:
	// Several times the cost of an ordinary page of one megabyte.
	static constexpr std::size_t DefaultSteps = 10'000'000;

	explicit WorkBudget(std::size_t steps = DefaultSteps) : remaining(steps) {}

	void Spend(std::size_t steps = 1) {
		if (steps > remaining) throw PageTooComplexException("The page is too complex to style, lay out or copy");
		remaining -= steps;
	}
	// The cost of copying or scanning a text.
	void SpendOnText(std::size_t bytes) { Spend(1 + bytes / 16); }

private:
	std::size_t remaining;
};

} // namespace velmora::Html
