#pragma once

#include "game/battle/feedback/HealthBarFrame.h"
#include "game/critters/CharacterStat.h"
#include "velmora/base/collections/OrderedMap.h"

namespace velmora {
class Slider;
}

namespace critters {

class CharacterWalk;
class HealthBarIcon;
class NewCharacterHandler;

// A simple health bar, for templates that contain a fighter together with its bar. It polls the fighter every frame,
// has no animations, and lists the temporary stats by name.
class HealthBar_OLD : public HealthBarFrame {
public:
	Ref<CharacterWalk> characterWalk;
	Ref<Slider> slider;
	Ref<Image> shieldFill;

	// Updates level, health and shield.
	void Refresh();

	void List(Members& m) override;
	void OnStarted() override;
	void OnLateUpdate() override;

private:
	void RefreshStats(const NewCharacterHandler& critter);
	void ShowAlive(bool alive);

	bool isDead = false;
	OrderedMap<CharacterStat, Ref<HealthBarIcon>> stats;
};

} // namespace critters
