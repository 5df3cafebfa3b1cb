#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Image;
class Label;
class Object;
} // namespace velmora

namespace critters {

// A simple boss banner: name and health during the fight, a victory text afterwards.
class BossBannerView final : public Component {
public:
	Ref<Object> battleRoot;
	Ref<Object> victoryRoot;
	Ref<Label> bossNameLabel;
	Ref<Label> bossHealthLabel;
	Ref<Image> bossHealthBar;

	void SetBossName(std::string_view name);
	void SetBossMaxHealth(float maxHealth) { maxValue = maxHealth; }
	// The banner hides when the health is 0.
	void UpdateBossHealth(float health);
	void Show() { SetHidden(false); }
	void Hide() { SetHidden(true); }
	void ShowBattleMode(bool battleMode);

	void List(Members& m) override;
	void OnCreated() override;

private:
	void SetHidden(bool hide);

	float maxValue = 0;
	bool hidden = true;
};

} // namespace critters
