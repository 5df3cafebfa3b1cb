#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// Hands the remote configuration document to the phone's own libraries, which read their settings from it. A desktop
// has no such libraries.
class INativeRemoteConfigBinding : public ProcessWide<INativeRemoteConfigBinding> {
public:
	virtual ~INativeRemoteConfigBinding() = default;
	static std::shared_ptr<INativeRemoteConfigBinding> MakeDefault() {
		return std::make_shared<INativeRemoteConfigBinding>();
	}

	// The name by which the service knows this kind of build.
	virtual std::string platformIdentifier() const { return "android"; }
	// Once, before any data.
	virtual void Init() {}
	virtual void UpdateData(const std::string& /*newData*/) {}
};

} // namespace velmora
