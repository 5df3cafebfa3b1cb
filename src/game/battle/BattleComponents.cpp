#include "game/battle/bosses/BossDebuffWalk.h"
#include "game/battle/bosses/BossIceCavesWalk.h"
#include "game/battle/bosses/BossWalk.h"
#include "game/battle/drops/ItemDrop.h"
#include "game/battle/drops/RuneStone.h"
#include "game/battle/effects/EffectMarkers.h"
#include "game/battle/effects/SetLaserDistance.h"
#include "game/battle/effects/VatAnimator.h"
#include "game/battle/effects/VatMesh.h"
#include "game/battle/feedback/CaptureText.h"
#include "game/battle/feedback/DamageText.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/HealthBarIcon.h"
#include "game/battle/feedback/HealthBar_OLD.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/feedback/StatusText.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/scenery/ParallaxBGController.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/battle/scenery/WindController.h"
#include "game/battle/skills/AreaOfEffect.h"
#include "game/battle/skills/Projectile.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterBattleComponents() {
	ComponentTypes::Add<BossDebuffWalk>("BossDebuffWalk");
	ComponentTypes::Add<BossIceCavesWalk>("BossIceCavesWalk");
	ComponentTypes::Add<BossWalk>("BossWalk");
	ComponentTypes::Add<BossMushroomWalk>("BossMushroomWalk");

	ComponentTypes::Add<ItemDrop>("ItemDrop");
	ComponentTypes::Add<RuneStone>("RuneStone");

	ComponentTypes::Add<EmptyVfx>("EmptyVfx");
	ComponentTypes::Add<BaseStatusEffectHandler>("BaseStatusEffectHandler");
	ComponentTypes::Add<ConsumableStatusEffectHandler>("ConsumableStatusEffectHandler");
	ComponentTypes::Add<StackingStatusEffectHandler>("StackingStatusEffectHandler");
	ComponentTypes::Add<OverTimeStatusEffectHandler>("OverTimeStatusEffectHandler");
	ComponentTypes::Add<SetLaserDistance>("SetLaserDistance");
	ComponentTypes::Add<VatAnimator>("VatAnimator");
	ComponentTypes::Add<VatMesh>("VatMesh");

	ComponentTypes::Add<CaptureText>("CaptureText");
	ComponentTypes::Add<DamageText>("DamageText");
	ComponentTypes::Add<HealthBar>("HealthBar");
	ComponentTypes::Add<HealthBarIcon>("HealthBarIcon");
	ComponentTypes::Add<HealthBar_OLD>("HealthBar_OLD");
	ComponentTypes::Add<SkillText>("SkillText");
	ComponentTypes::Add<StatusText>("StatusText");

	ComponentTypes::Add<CharacterWalk>("CharacterWalk");

	ComponentTypes::Add<CharacterPack>("CharacterPack");
	ComponentTypes::Add<GameStateController>("GameStateController");

	ComponentTypes::Add<ParallaxBGController>("ParallaxBGController");
	ComponentTypes::Add<Scenario>("Scenario");
	ComponentTypes::Add<ScenarioScrollView>("ScenarioScrollView");
	ComponentTypes::Add<WindController>("WindController");

	ComponentTypes::Add<AreaOfEffect>("AreaOfEffect");
	ComponentTypes::Add<Projectile>("Projectile");
}

} // namespace critters
