/*
 * Registers the blocker's name with the event system on construction and withdraws the same name
 * on destruction.
 */
#include "game/ui/widgets/InputBlock.h"

#include "velmora/engine/ui/CustomEventSystem.h"

namespace critters {

InputBlock::InputBlock(std::string blocker) : blocker(std::move(blocker)), events(CustomEventSystem::Instance()) {
	// The parameter of the same name has been moved from, so the member must be named with this.
	if (events) events->BlockProcessing(this->blocker);
}

InputBlock::~InputBlock() {
	if (events) events->UnblockProcessing(blocker);
}

} // namespace critters
