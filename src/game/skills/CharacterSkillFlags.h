#pragma once

#include "base/Enum.h"

// What a skill is and when it starts by itself. A skill keeps a list of these, not a mask.
ENUM(CharacterSkillFlags, None, IsProjectile, IsField, IsHeal, IsBuff, IsPassive, IsActive, AppliesPersistentStatus,
	SilentTrigger, StartCharged, TriggerOnBattleStarted, TriggerOnBattleEnded, TriggerOnAutoAttack, TriggerOnHit,
	TriggerOnDamageReceived, TriggerOnHealingReceived, TriggerOnFatalBlow, TriggerOnDodge, TriggerOnApplyBurn,
	TriggerOnBurned, TriggerOnBeingHit, TriggerOnCrit, TriggerOnSleep, TriggerOnApplyDoom, TriggerOnDoomHurt,
	TriggerOnAllyDefeated, TriggerOnEnemyDefeated, TriggerOnAllyUsedSkill, TriggerOnTick, ParabolicTravel,
	TriggerOn50Hp, TriggerOn75Hp, TriggerOn25Hp, TriggerOnReceiveDebuff, TriggerOnLastEnemyStanding,
	TriggerOnApplyPoison, TriggerOnReceivePoison, TriggerOnCritReceived, TriggerOnReceiveRegen, TriggerOnReceiveBurn);
