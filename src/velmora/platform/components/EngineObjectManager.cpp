#include "velmora/platform/components/EngineObjectManager.h"

namespace velmora {

std::shared_ptr<IEngineObjectManager> IEngineObjectManager::MakeDefault() {
	return std::make_shared<DefaultEngineObjectManager>();
}

Object& DefaultEngineObjectManager::Instantiate(
	const Object& original, const Vector3& position, const Quaternion& rotation) {
	Object& copy = original.Copy();
	copy.transform().SetWorldPosition(position);
	copy.transform().SetWorldRotation(rotation);
	return copy;
}

void DefaultEngineObjectManager::Destroy(Object& object, double delayInSeconds) {
	if (delayInSeconds > 0)
		object.DestroyAfter(delayInSeconds);
	else
		object.Destroy();
}

} // namespace velmora
