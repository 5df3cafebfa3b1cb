#pragma once

#include <memory>

namespace critters {
class RemoteConfig;
class ServiceContext;
} // namespace critters

// A real ServiceContext for testing a single service. It records analytics events, and has a configuration with default
// feature flags and no data.
class TestServiceContext {
public:
	TestServiceContext();
	~TestServiceContext();

	ServiceContext& get();
	operator ServiceContext&() { return get(); }
	RemoteConfig& config();

private:
	struct Parts;
	std::unique_ptr<Parts> parts;
};
