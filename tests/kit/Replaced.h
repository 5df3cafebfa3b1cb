/*
 * Swaps in an instance and gives back the former one on destruction, so nested replacements must
 * end in reverse order.
 */
#pragma once

#include <memory>

// Replaces a process-wide service while it exists.
template<class ProcessWide>
class Replaced {
public:
	explicit Replaced(std::shared_ptr<ProcessWide> instance) : former(ProcessWide::Use(std::move(instance))) {}
	Replaced(const Replaced&) = delete;
	Replaced& operator=(const Replaced&) = delete;
	~Replaced() { ProcessWide::Use(former); }

private:
	std::shared_ptr<ProcessWide> former;
};
