#pragma once

#include "velmora/engine/injection/ProcessWide.h"

namespace velmora {

// The phone's own runtime, which has to know each thread that calls into it. A desktop has none.
class INativeRuntime : public ProcessWide<INativeRuntime> {
public:
	virtual ~INativeRuntime() = default;
	static std::shared_ptr<INativeRuntime> MakeDefault() { return std::make_shared<INativeRuntime>(); }

	virtual void AttachThread() {}
	virtual void DetachThread() {}
};

} // namespace velmora
