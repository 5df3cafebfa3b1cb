#include "velmora/engine/ui/CustomEventSystem.h"

namespace velmora {

namespace {

// False once its scene has ended, so a restart begins without one.
Ref<CustomEventSystem> instance;

}  // namespace

CustomEventSystem* CustomEventSystem::Instance() { return instance.get(); }

void CustomEventSystem::OnCreated() {
	if (instance) instance->object().Destroy();
	instance = this;
}

void CustomEventSystem::BlockProcessing(std::string_view blocker) {
	processBlockers.Add(std::string(blocker));
	processing = false;
}

void CustomEventSystem::UnblockProcessing(std::string_view blocker) {
	processBlockers.Remove(std::string(blocker));
	if (processBlockers.empty()) processing = true;
}

} // namespace velmora
