#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {

// Creates and destroys scene objects, as an interface that tests can replace.
class IEngineObjectManager : public ProcessWide<IEngineObjectManager> {
public:
	virtual ~IEngineObjectManager() = default;
	static std::shared_ptr<IEngineObjectManager> MakeDefault();

	virtual Object& Instantiate(const Object& original) = 0;
	// Places the object in world space.
	virtual Object& Instantiate(const Object& original, const Vector3& position, const Quaternion& rotation) = 0;
	virtual void Destroy(Object& object, double delayInSeconds = 0) = 0;
};

class DefaultEngineObjectManager : public IEngineObjectManager {
public:
	Object& Instantiate(const Object& original) override { return original.Copy(); }
	Object& Instantiate(const Object& original, const Vector3& position, const Quaternion& rotation) override;
	void Destroy(Object& object, double delayInSeconds) override;
};

} // namespace velmora
