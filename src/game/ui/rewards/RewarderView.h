#pragma once

#include "game/ui/rewards/RewardImage.h"
#include "velmora/engine/scene/ObjectPool.h"

namespace critters {

// The layer in which the icons of rewards fly. The icons come from an object pool.
class RewarderView : public Component {
public:
	// The path of one icon. See RewardPresentation for the units.
	struct Flight {
		Vector3 origin;
		std::function<Vector3()> target; // asked when the icon sets off
		float delay = 0;
		float duration = 0;
		float radius = 0;
		float deviation = 0;
	};

	Ref<RewardImage> rewardImageTemplate;

	// The icon appears near the origin, flies to the target on a curved path, and shrinks away.
	void PresentSingleUnitMotion(
		std::shared_ptr<IAsyncSpriteProvider> sprite, std::int64_t amount, const Flight& flight);

	void List(Members& m) override;
	void OnCreated() override;

private:
	void FlyAndLand(Object& icon, const Vector3& target, const Vector3& bend, double duration);

	std::shared_ptr<ObjectPool> imagePool;
};

} // namespace critters
