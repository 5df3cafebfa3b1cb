#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Properties of a skill, and the events that trigger it if it is passive. A skill has a list of these values, not a bit
// mask.
ENUM(CharacterSkillFlags, None, IsProjectile, IsField, IsHeal, IsBuff, IsPassive, IsActive, AppliesPersistentStatus,
	SilentTrigger, StartCharged, TriggerOnBattleStarted, TriggerOnBattleEnded, TriggerOnAutoAttack, TriggerOnHit,
	TriggerOnDamageReceived, TriggerOnHealingReceived, TriggerOnFatalBlow, TriggerOnDodge, TriggerOnApplyBurn,
	TriggerOnBurned, TriggerOnBeingHit, TriggerOnCrit, TriggerOnSleep, TriggerOnApplyDoom, TriggerOnDoomHurt,
	TriggerOnAllyDefeated, TriggerOnEnemyDefeated, TriggerOnAllyUsedSkill, TriggerOnTick, ParabolicTravel,
	TriggerOn50Hp, TriggerOn75Hp, TriggerOn25Hp, TriggerOnReceiveDebuff, TriggerOnLastEnemyStanding,
	TriggerOnApplyPoison, TriggerOnReceivePoison, TriggerOnCritReceived, TriggerOnReceiveRegen, TriggerOnReceiveBurn);

} // namespace critters
