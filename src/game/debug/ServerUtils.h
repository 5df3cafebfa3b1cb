#pragma once

#include "game/debug/DebugOption.h"

namespace critters {

struct EnvironmentData;

// Debug options to select the game server.
class ServerUtils : public IDebugContainer {
public:
	static const std::shared_ptr<ServerUtils>& Instance();

	const char* name() const override { return "Servers"; }
	std::vector<DebugOption> GetOptions() override;

private:
	static void UseServer(const EnvironmentData& data);
};

} // namespace critters
