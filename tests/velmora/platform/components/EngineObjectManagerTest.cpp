#include "velmora/platform/components/EngineObjectManager.h"

#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>

TEST(EngineObjectManagerTest, CopiesToAPlaceAndDestroysNowOrLater) {
	Engine engine;
	IEngineObjectManager& manager = IEngineObjectManager::Current();
	const Ref<Object> original(&Object::Make("Original"));
	const Ref<Object> copy(&manager.Instantiate(*original, {1, 2, 3}, {}));
	EXPECT_EQ(copy->transform().worldPosition(), Vector3(1, 2, 3));

	manager.Destroy(*original);
	manager.Destroy(*copy, 0.25);
	EXPECT_FALSE(original);
	engine.Step(0.1);
	EXPECT_TRUE(copy);
	for (int frame = 0; frame < 3; ++frame) engine.Step(0.1);
	EXPECT_FALSE(copy);
}
