/*
 * Declares the view that joins the content of the boss intro with its motion, so that the
 * controller reaches both through one component.
 */
#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class BossTransitionMotion;
class IAsyncSpriteProvider;

// The portraits and labels of the animation before a boss fight.
class BossTransitionView final : public Component {
public:
	Ref<AsyncImage> bossSprite;
	Ref<AsyncImage> partyLeaderSprite;
	Ref<Label> bossNameLabel;
	Ref<Label> bossPowerLabel;
	Ref<Label> partyPowerLabel;
	// Setup does not touch it; the controller plays and skips it directly.
	Ref<BossTransitionMotion> bossTransitionMotion;

	void Setup(std::shared_ptr<IAsyncSpriteProvider> boss, std::shared_ptr<IAsyncSpriteProvider> partyLeader,
		std::string_view bossName, std::int64_t bossPower, std::int64_t partyPower);

	void List(Members& m) override;
};

} // namespace critters
