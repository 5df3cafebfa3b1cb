#pragma once

#include "base/collections/OrderedMap.h"
#include "game/battle/feedback/HealthBarFrame.h"
#include "game/critters/CharacterStat.h"

class CharacterWalk;
class HealthBarIcon;
class NewCharacterHandler;
class Slider;

// The plain kind of health bar, for a template that holds both a fighter and its bar. It reads the fighter every frame,
// animates nothing, and lists every temporary stat by name.
class HealthBar_OLD : public HealthBarFrame {
public:
	Ref<CharacterWalk> characterWalk;
	Ref<Slider> slider;
	Ref<Image> shieldFill;

	// Level, health and shield.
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
