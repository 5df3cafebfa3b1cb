#pragma once

#include <memory>

// Puts a device service in the place of the usual one while this object lives.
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
