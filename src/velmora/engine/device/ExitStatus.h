#pragma once

#include "velmora/engine/injection/ProcessWide.h"

namespace velmora {

// The exit code that the process will end with. Code that meets an unrecoverable failure sets it, so that launchers and
// scripts learn of it too.
struct ExitStatus : ProcessWide<ExitStatus> {
	static constexpr int Failure = 1;
	static constexpr int WrongUsage = 2;

	int code = 0;

	static std::shared_ptr<ExitStatus> MakeDefault() { return std::make_shared<ExitStatus>(); }
};

} // namespace velmora
