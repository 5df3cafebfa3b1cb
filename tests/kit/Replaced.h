#pragma once

#include <memory>

// Puts a device service in the place of the usual one while this object lives.
template<class Service>
class Replaced {
public:
	explicit Replaced(std::shared_ptr<Service> instance) : former(Service::Use(std::move(instance))) {}
	Replaced(const Replaced&) = delete;
	Replaced& operator=(const Replaced&) = delete;
	~Replaced() { Service::Use(former); }

private:
	std::shared_ptr<Service> former;
};
