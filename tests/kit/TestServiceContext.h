#pragma once

#include <memory>

class RemoteConfig;
class ServiceContext;

// A real ServiceContext for testing one service alone: the game's analytics over a recording module, and a
// configuration with default flags and no data.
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
