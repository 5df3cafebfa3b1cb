#pragma once

#include "engine/scene/ObjectPool.h"
#include "game/ui/rewards/RewardImage.h"

// The layer in which reward icons fly. Icons are pooled, and each has a motion of its own.
class RewarderView : public Component {
public:
	// The way of one icon, in the units of RewardPresentation.
	struct Flight {
		Vector3 origin;
		Vector3 target;
		float delay = 0;
		float duration = 0;
		float radius = 0;
		float deviation = 0;
	};

	Ref<RewardImage> rewardImageTemplate;

	// The icon pops out near the origin, flies to the target on a bent path and shrinks away.
	void PresentSingleUnitMotion(
		std::shared_ptr<IAsyncSpriteProvider> sprite, std::int64_t amount, const Flight& flight);

	void List(Members& m) override;
	void OnCreated() override;

private:
	std::shared_ptr<ObjectPool> imagePool;
};
