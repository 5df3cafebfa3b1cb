#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/ui/EventSystem.h"

#include <string>
#include <string_view>

namespace velmora {

// The app's single dispatcher of interface input, with a gate: while any reason is held, no press, drag or key reaches
// the interface. Whoever blocks must unblock on every way out.
class CustomEventSystem : public EventSystem {
public:
	// The newest one; null when there is none.
	static CustomEventSystem* Instance();

	void BlockProcessing(std::string_view blocker);
	void UnblockProcessing(std::string_view blocker);
	bool isProcessing() const { return processing && processBlockers.empty(); }

	void OnCreated() override;

private:
	bool acceptsInput() const override { return processing; }

	bool processing = true;
	OrderedSet<std::string> processBlockers;
};

} // namespace velmora
